using Tarnwick.Utils;

namespace Tarnwick.Saving;

/// <summary>Finds records in a save's document.</summary>
public static class GameSaveExtensions
{
    /// <summary>What was saved of a component in the level.</summary>
    /// <param name="objectName">That of the component, when not given.</param>
    public static JSONObject? GetStaticComponent(this JSONObject? save, string componentName, string objectName = "") =>
        save?["LEVELDATA"]?.FindElementWithFieldnameAndValue("NAME", objectName == "" ? componentName : objectName)
            ?.FindElementWithFieldnameAndValue("TYPE", componentName);
}
