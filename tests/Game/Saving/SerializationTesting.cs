namespace Tarnwick.Saving.Testing;

/// <summary>One saved member of each shape.</summary>
[GameSave]
public sealed class SerializationTesting : Component
{
    [GameSave] public Tile? tile;
    [GameSave] public SceneObject? testGameObject;
    [GameSave] public List<SceneObject> listOfGameObjects = [];
    [GameSave] public List<int> listOfInts = [];
    [GameSave] public Dictionary<int, SceneObject> testDict = [];
    [GameSave] public SceneObject[] gameObjectArray = [];
    [GameSave] public int[] intArray = [];

    protected internal override void OnFirstStep()
    {
        foreach (var (i, thing) in listOfGameObjects.Index())
            testDict[2 * i] = thing;
    }
}
