using System.Diagnostics;

namespace Mofeng.Client.Resources;

/// <summary>
/// Plain HTTP requests. They run while the game goes on; a routine waits for the task and reads the result on the main thread.
/// </summary>
public static class Web
{
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(10), Pause = TimeSpan.FromMilliseconds(50);

    // No proxy: the link to the game server uses none either, and looking for one can take seconds.
    private static readonly HttpClient Client = new(new SocketsHttpHandler { UseProxy = false }) { Timeout = LongestSilence };

    /// <param name="patience">If the service cannot be reached, the request is repeated for so long.</param>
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

    /// <summary>Fails when no data has come for a while. The download as a whole may take as long as it needs.</summary>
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

    /// <summary>Whether the request has failed for a reason outside the program: the network, the server or the address.</summary>
    public static bool IsFailure(Exception failure) =>
        failure is HttpRequestException or HttpIOException or OperationCanceledException or UriFormatException or InvalidOperationException or NotSupportedException;
}
