using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

// dotnet run -c Release --project benchmarks/Client -- --filter '*'
// Within this process, as the benchmarks of the engine. The content has to be built.
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .WithArtifactsPath(Path.Combine("build", "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Mofeng.Benchmarks.Client.MapBenchmark).Assembly).Run(args, config);
