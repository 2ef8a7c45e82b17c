/*
 * Turns the XML text of dialogue documents into the categories and variations that are drawn from
 * later. Each level hands its elements down: a pool becomes a category, a variation a
 * DialoguePool, a step up to two commands. The results go into a dictionary that the caller passes
 * in and shares, so one reader can take several documents in turn and their categories add up.
 * Complaints go to the caller's delegate; malformed XML is returned as an error instead.
 */
using System.Xml;
using System.Xml.Linq;
using Tarnwick.Utils;

/// <summary>Reads dialogue documents into categories. It tells of what it can't use, and goes on.</summary>
sealed class DialogueReader(Dictionary<string, DialogueCategory> categories, Action<string> complain)
{
    public bool IsChatty { get; init; }

    /// <summary>Answers why the text is no XML; then nothing of it was read.</summary>
    public XmlException? Read(string text)
    {
        try
        {
            // Parse takes in the whole text before the first pool is handled, so malformed XML
            // leaves the dictionary as it was. Only pools directly below the root are read.
            foreach (var pool in XElement.Parse(text).Elements("pool"))
                ReadCategory(pool);
            return null;
        }
        catch (XmlException error)
        {
            return error;
        }
    }

    void ReadCategory(XElement pool)
    {
        if (Attribute(pool, "category") is not { } name)
        {
            complain("Dialogue pool found without category!");
            name = "";
        }
        Note($"Dialogue Category: {name}");
        // The first pool of a name decides its turn type. A later one draws a complaint, yet its
        // variations still join the existing category: after "Human", a second pool with "Alien"
        // adds variations for the human turn.
        if (!categories.TryAdd(name, new(TurnOf(Attribute(pool, "turnAllowed") ?? ""))))
            complain($"Category {name} has already been created! Cannot create twice! Check relevent XML doc");
        var category = categories[name];
        foreach (var variation in pool.Elements("variation"))
        {
            Note($"Added Dialogue: {Attribute(variation, "title")}");
            category.dialogueVariations.Add(ReadVariation(variation, category.turnType));
        }
    }

    DialoguePool ReadVariation(XElement variation, TurnManager.TurnType turn)
    {
        var pool = new DialoguePool { turnType = turn, dialogueAudio = Attribute(variation, "audio") ?? "" };
        // Without these attributes the pool keeps its own defaults: unique, with priority 99.
        if (Attribute(variation, "unique") is { } unique)
            pool.isUnique = StringParse.ToBool(unique);
        if (Attribute(variation, "priorityValue") is { } priority)
            pool.priorityValue = StringParse.ToInt(priority);
        pool.SetRestrictTags(Attribute(variation, "restrict") ?? "");
        pool.commands.AddRange(variation.Elements().SelectMany(ReadCommands));
        return pool;
    }

    IEnumerable<DialogueCommand> ReadCommands(XElement step)
    {
        var (actor, cue) = (Attribute(step, "actor") ?? "Actor0", Attribute(step, "animation") ?? "");
        switch (step.Name.LocalName)
        {
            case "line":
                var line = new MessageCommand
                {
                    data = step.Value,
                    actorName = actor,
                    timeOnScreen = Attribute(step, "timeOnScreen") ?? "",
                    emotion = Attribute(step, "emotion") ?? "",
                };
                line.ParseMessageAnimation(cue);
                yield return line;
                // The delay becomes a command of its own: a line with delay "2" gives the same two
                // commands as that line followed by a wait of "2".
                if (Attribute(step, "delay") is { } delay)
                    yield return new DelayCommand { data = delay };
                break;
            case "wait":
                yield return new DelayCommand { data = step.Value };
                break;
            case "hide":
                yield return new HideBubbleCommand { actorNames = actor };
                break;
            case "animation":
                var gesture = new AnimationCommand { data = step.Value, actorName = actor };
                gesture.ParseMessageAnimation(cue);
                yield return gesture;
                break;
            default:
                complain($"Unknown Command: {step.Name}");
                break;
        }
    }

    /// <summary>
    /// Looks for a part of the text, and for Alien first: "Human or Alien" gives Alien. Anything
    /// else, "ALIEN" too, gives None, which DialogueSystem plays in any turn.
    /// </summary>
    static TurnManager.TurnType TurnOf(string text) =>
        text.Contains("Alien") || text.Contains("alien") ? TurnManager.TurnType.Alien
        : text.Contains("Human") || text.Contains("human") ? TurnManager.TurnType.Human
        : TurnManager.TurnType.None;

    static string? Attribute(XElement element, string name) => element.Attribute(name)?.Value;

    void Note(string line)
    {
        if (IsChatty)
            Log.Info(line);
    }
}
