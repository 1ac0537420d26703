using Mofeng.Desktop;
using Mofeng.Desktop.Devices;

Options options;
DataFolder folder;
try
{
    options = Options.Parse(args);
    folder = DataFolder.Claim(options.Data);
}
catch (Exception fault) when (fault is ArgumentException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(fault.Message);
    return 2;
}

using var claim = folder;
options = options with { Data = folder.Path };
using var server = options.Server is null && options.Page is null ? new LocalServer(options.Content, options.Data) : null;

SystemMemory.GiveLargeBlocksBack();
Sdl.LetInputMethodShowItsText();
using var program = new GameProgram(options with { Server = server?.WebAddress ?? options.Server });
program.Run();
return 0;
