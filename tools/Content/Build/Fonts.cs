/*
 * Copies the listed typefaces from the installed node packages into the "fonts" folder of the
 * output, without their package folders.
 */
namespace Mofeng.Content.Build;

/// <summary>The typefaces that the game draws with, from their packages.</summary>
public static class Fonts
{
    private static readonly string[] Files =
    [
        "noto-serif-sc/500Medium/NotoSerifSC_500Medium.ttf",
        "noto-serif-sc/700Bold/NotoSerifSC_700Bold.ttf",
        "ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf",
    ];

    public static void Copy(string content, string output)
    {
        var folder = Path.Combine(output, "fonts");
        Directory.CreateDirectory(folder);
        foreach (var file in Files)
        {
            var source = new FileInfo(Path.Combine(content, "node_modules", "@expo-google-fonts", file));
            var target = new FileInfo(Path.Combine(folder, source.Name));
            // Only presence and length are compared, not content, so a font that is already there
            // is not written again by each build.
            if (!target.Exists || target.Length != source.Length)
                source.CopyTo(target.FullName, overwrite: true);
        }
    }
}
