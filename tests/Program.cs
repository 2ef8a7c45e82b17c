// What this assembly does as a program.
if (args is [var userFolder])
    Victim.Live(userFolder);
else
    await TestProcess.Serve();
