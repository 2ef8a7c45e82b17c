using Xunit.Runner.InProc.SystemConsole;

// What this assembly does as a program.
switch (args)
{
    case ["victim", var userFolder]:
        Victim.Live(userFolder);
        return 0;
    case ["serve"]:
        await TestProcess.Serve();
        return 0;
    default:
        return await ConsoleRunner.Run(args);
}
