using System.Diagnostics;

namespace Mofeng.Client.Resources;

/// <summary>Plain HTTP requests. They run beside the game; a timed routine waits for the task and reads it on the main thread.</summary>
public static class Web
{
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(10), Pause = TimeSpan.FromMilliseconds(50);

    // The game link goes straight to its server as well, and looking for a proxy can take seconds.
    private static readonly HttpClient Client = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = LongestSilence };

    /// <param name="patience">How long a service that cannot be reached is asked again.</param>
    public static async Task<string> Get(string address, TimeSpan patience = default)
    {
        var watch = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                return await Client.GetStringAsync(address).ConfigureAwait(false);
            }
            catch (HttpRequestException failure) when (failure.StatusCode is null && watch.Elapsed < patience)
            {
                await Task.Delay(Pause).ConfigureAwait(false);
            }
        }
    }

    /// <summary>Fails when nothing arrives for a while, however long the whole takes.</summary>
    public static async Task Download(string address, Stream target)
    {
        using var silence = new CancellationTokenSource(LongestSilence);
        using var response = await Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, silence.Token).ConfigureAwait(false);
        response.EnsureSuccessStatusCode();
        await using var content = await response.Content.ReadAsStreamAsync(silence.Token).ConfigureAwait(false);
        var buffer = new byte[81920];
        for (int count; (count = await content.ReadAsync(buffer, silence.Token).ConfigureAwait(false)) > 0;)
        {
            silence.CancelAfter(LongestSilence);
            target.Write(buffer, 0, count);
        }
    }

    /// <summary>Whether the request or its address is to blame.</summary>
    public static bool IsFailure(Exception failure) =>
        failure is HttpRequestException or HttpIOException or OperationCanceledException or UriFormatException or InvalidOperationException or NotSupportedException;
}
