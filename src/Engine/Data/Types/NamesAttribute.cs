using System.Reflection;

namespace Engine;

/// <summary>
/// Marks a member of texts, or what a call takes, that names something which only the game knows. The content check asks whether
/// each name that is written there means anything.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter)]
public abstract class NamesAttribute : Attribute
{
    /// <summary>Notes a problem at the place where a name was written if nothing has it.</summary>
    public abstract void Check(string name, Place written);

    internal static void Check(ICustomAttributeProvider marked, Node given)
    {
        if (marked.GetCustomAttributes(typeof(NamesAttribute), inherit: true) is [NamesAttribute names])
            foreach (var name in given.IsList ? given.Items : [given])
                if (name.IsText && name.Text() != "")
                    names.Check(name.Text(), name.Place);
    }
}
