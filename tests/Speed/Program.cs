// Runs benchmarks: dotnet run -c Release --project tests/Speed -- --filter '*Table*'
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Running;

var root = Path.GetFullPath("../../../..", AppContext.BaseDirectory);
BenchmarkSwitcher
    .FromAssembly(typeof(Velmora.Speed.MusicSpeed).Assembly)
    .Run(args, DefaultConfig.Instance.WithArtifactsPath(Path.Combine(root, "artifacts/speed")));
