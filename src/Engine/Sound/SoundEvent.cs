using System.ComponentModel;
using System.Globalization;

namespace Engine;

/// <summary>Something that can be heard, by its name in content/mix: data writes just that, "Play_UI_Menu_Select".</summary>
[TypeConverter(typeof(FromText))]
public readonly record struct SoundEvent(string Name)
{
    /// <summary>False for a reference that data left empty.</summary>
    public bool IsValid => !string.IsNullOrEmpty(Name);

    /// <summary>A number that stands for its name, the same at every start.</summary>
    public uint Id => (uint)StateMachine.Hash(ToString());

    /// <summary>It has no end of its own.</summary>
    public bool Loops => Sound.Loops(ToString());

    /// <summary>Plays it on an object; see <see cref="Sound.Post"/>. An empty one that nobody waits for answers 0.</summary>
    public uint Post(SceneObject on, Action<uint>? ended = null) =>
        IsValid || ended is not null ? Sound.Post(ToString(), on, ended) : 0;

    /// <summary>Ends it on that object.</summary>
    public void Stop(SceneObject on) => Sound.Stop(ToString(), on);

    public override string ToString() => Name ?? "";

    sealed class FromText : TypeConverter
    {
        public override bool CanConvertFrom(ITypeDescriptorContext? context, Type sourceType) => sourceType == typeof(string);

        public override object ConvertFrom(ITypeDescriptorContext? context, CultureInfo? culture, object value) =>
            new SoundEvent((string)value);
    }
}
