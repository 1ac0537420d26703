using Mofeng.Desktop;

Options options;
try
{
    options = Options.Parse(args);
}
catch (ArgumentException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 2;
}

using var folder = DataFolder.Claim(options.Data);
options = options with { Data = folder.Path };
using var server = options.Server is null && options.Page is null ? LocalServer.Start(options.Content, options.Data) : null;

Mofeng.Desktop.Devices.Sdl.LetInputMethodShowItsText();
using var program = new GameProgram(options with { Server = server?.WebAddress ?? options.Server });
program.Run();
return 0;
