using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

// dotnet run -c Release --project benchmarks/Engine -- --filter '*'
// All runs in this process: the library would otherwise make a project for each run, and that would not find this one, whose program and
// project file have different names.
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .WithArtifactsPath(Path.Combine("build", "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Mofeng.Benchmarks.PageBenchmark).Assembly).Run(args, config);
