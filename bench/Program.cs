/*
 * Runs one benchmark, chosen by matching the whole argument list against patterns, so that both
 * the name and the number of arguments after it must fit. The ones named here run directly;
 * arguments that fit no pattern, such as a known name with one too many, go on unchanged to
 * BenchmarkDotNet's switcher, which looks for its benchmarks in this assembly.
 */
using Kestova.Career;
using Kestova.Engine;

LargeBlocks.Share();
// Whole careers take a while to play, so these run only when asked for; every other benchmark goes by its name.
switch (args)
{
    case ["save"]: SaveBench.Run(); break;
    case ["live-page"]: LivePageBench.RunAThousand(); break;
    case ["match-page"]: MatchPageBench.Run(); break;
    case ["stadium"]: StadiumBench.Run(); break;
    case ["grounds"]: GroundBench.Run(); break;
    case ["portraits"]: PortraitBench.Run(); break;
    case ["standstills"]: StandstillBench.Run(null); break;
    case ["standstills", var time]: StandstillBench.Run(Enum.Parse<MatchTime.Time>(time)); break;
    case ["memory"]: MemoryBench.Run(8); break;
    case ["memory", var seasons]: MemoryBench.Run(int.Parse(seasons)); break;
    case ["first-visits", .. var names]: FirstVisits.Run(names); break;
    case ["first-visit", var name]: FirstVisits.Visit(name); break;
    case ["killed-saves", var times]: KilledSaves.Run(int.Parse(times), null); break;
    case ["killed-saves", var times, var smallDisk]: KilledSaves.Run(int.Parse(times), smallDisk); break;
    // Its result becomes the exit code of the process, while the cases that break end in the 0
    // below.
    case ["save-forever", var folder]: return KilledSaves.SaveForever(folder);
    case ["back-up-forever", var folder]: KilledSaves.BackUpForever(folder); break;
    case ["restore-forever", var folder]: KilledSaves.RestoreForever(folder); break;
    default: BenchmarkDotNet.Running.BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args); break;
}
return 0;
