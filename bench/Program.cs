// Whole careers take a while to play, so these run only when asked for; every other benchmark goes by its name.
switch (args)
{
    case ["save"]: SaveBench.Run(); break;
    case ["portraits"]: PortraitBench.Run(); break;
    case ["killed-saves", var times]: KilledSaves.Run(int.Parse(times)); break;
    case ["save-forever", var folder]: KilledSaves.SaveForever(folder); break;
    default: BenchmarkDotNet.Running.BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args); break;
}
