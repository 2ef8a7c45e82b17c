/// <summary>Makes the component beside it the one of its class, found by that class and kept through all scenes.</summary>
public sealed class Singleton : Component
{
    public enum OverwriteMode { KeepOld, KeepNew }

    static readonly Dictionary<Type, Component> singletons = [];

    public Component? singletonType;

    /// <summary>Who stays when the class already has its one.</summary>
    public OverwriteMode overwriteMode = OverwriteMode.KeepNew;

    public static T? GetSingletonOfType<T>() where T : Component =>
        (singletons.GetValueOrDefault(typeof(T)) as T).OrNone();

    protected override void OnCreate()
    {
        if (!singletonType.Alive())
            return;
        if (singletons.GetValueOrDefault(singletonType.GetType()) is var old && old.Alive() && old != singletonType)
        {
            if (overwriteMode == OverwriteMode.KeepOld)
            {
                Object.Destroy();
                return;
            }
            old.Object.Destroy();
        }
        singletons[singletonType.GetType()] = singletonType;
        Object.Survive();
    }
}
