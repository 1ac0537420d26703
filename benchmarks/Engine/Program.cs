using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

// dotnet run -c Release --project benchmarks/Engine -- --filter '*'
// Within this process: a project made for each run would not find ours, whose program has another name than its project file.
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .WithArtifactsPath(Path.Combine("build", "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Mofeng.Benchmarks.PageBenchmark).Assembly).Run(args, config);
