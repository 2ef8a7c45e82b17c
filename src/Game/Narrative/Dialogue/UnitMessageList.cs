/// <summary>Gives a unit barks in a fixed order: a list says the next one each time it calls.</summary>
public sealed class UnitMessageList : Component
{
    /// <summary>Who speaks.</summary>
    public Entity? entity;

    /// <summary>The tags by which variations are chosen.</summary>
    public string restrictTags = "";

    /// <summary>The categories of what is said, in their order.</summary>
    public List<string> messages = [];

    /// <summary>After the last comes the first again.</summary>
    public bool loopMessages;

    [GameSave] int currentIndex;

    public void SayNextMessage()
    {
        if (!entity.Alive() || !entity.IsAlive || currentIndex >= messages.Count)
            return;
        entity.uiInfo.OrNone()?.SayMessage(messages[currentIndex], restrictTags, 100, true);
        if (++currentIndex == messages.Count && loopMessages)
            currentIndex = 0;
    }
}
