namespace Tarnwick;

/// <summary>Keeps one value of whatever kind until it is put back.</summary>
public class MultiData
{
    [GameSave] public int dataInt;
    [GameSave] public float dataFloat;
    [GameSave] public bool dataBool;
    [GameSave] public string dataStr = "";
}
