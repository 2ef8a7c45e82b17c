/// <summary>Goes off only when a list or the console calls it.</summary>
public sealed class DebugTrigger : Trigger;
