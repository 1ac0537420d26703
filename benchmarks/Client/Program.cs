using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

// dotnet run -c Release --project benchmarks/Client -- --filter '*'
// Build the content first. All runs in this process; benchmarks/Engine tells why.
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .WithArtifactsPath(Path.Combine("build", "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Mofeng.Benchmarks.Client.MapBenchmark).Assembly).Run(args, config);
