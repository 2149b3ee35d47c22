// Measures what has to be fast: "dotnet run -c Release --project tests/Speed -- --filter *Frame*".
using BenchmarkDotNet.Running;

BenchmarkSwitcher.FromAssembly(typeof(Velmora.Speed.MusicSpeed).Assembly).Run(args);
