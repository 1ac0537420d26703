using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

// dotnet run -c Release --project benchmarks/Rules -- --filter '*', after the content was built
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .WithArtifactsPath(Path.Combine("build", "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Mofeng.Benchmarks.DuelBenchmark).Assembly).Run(args, config);
