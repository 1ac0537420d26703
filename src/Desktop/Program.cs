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

Mofeng.Desktop.Devices.Sdl.LetInputMethodShowItsText();
using var program = new GameProgram(options);
program.Run();
return 0;
