// "save" measures whole careers, which takes a while to play; everything else goes by name.
if (args is ["save"]) SaveBench.Run();
else BenchmarkDotNet.Running.BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
