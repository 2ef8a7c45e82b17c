using System.Globalization;
using Tarnwick.Saving;
using Tarnwick.Utils;

/// <summary>
/// A value that is still what it was at the start tells nothing of a load, so every number is changed in the file. Flags would
/// set off what a level does by itself.
/// </summary>
public sealed class SavedValueTests
{
    /// <summary>Poses move on, countdowns too; people at work have no points, and nobody has less than his least.</summary>
    static readonly string[] decidedAnew = [nameof(AnimatorSave), "remainingTime", nameof(Entity.ap), "min"];

    /// <summary>Numbers that name something.</summary>
    static readonly string[] names = ["BEHAVIOUR_INDEX", "targetAlertStates"];

    [Fact]
    public void Every_number_in_a_save_is_there_after_a_load()
    {
        var run = new TestRun("Level_3_Reactor");
        run.Until(() => TurnManager.Instance.OrNone() is { waitsForPlayer: true }, seconds: 120);
        run.Seconds(8);
        run.Save();
        var changed = 0;
        Saves.Tamper(text =>
        {
            var document = JSONObject.Parse(text);
            foreach (var entry in document["LEVELDATA"]!.All("GAMEOBJECT").Concat(document["PREFABDATA"]!.All("PREFAB")))
                entry.All("COMPONENT").ToList().ForEach(Change);
            return document.ToString(pretty: true);
        });

        run = run.Load();

        Saves.AssertNothingIsLost();
        Assert.True(changed > 500);
        run.Dispose();

        void Change(JSONObject record)
        {
            for (var i = 0; i < record.Fields.Count; i++)
            {
                var (name, value) = record.Fields[i];
                if (decidedAnew.Contains(name) || decidedAnew.Contains(record["TYPE"]?.Text) || names.Contains(name))
                    continue;
                if (value.Fields.Count > 0)
                    Change(value);
                else if (Next(value.Text) is { } next)
                {
                    record.Fields[i] = (name, new(value.Kind, next));
                    changed++;
                }
            }
        }
    }

    static string? Next(string number) => int.TryParse(number, CultureInfo.InvariantCulture, out var whole) ? $"{whole + 1}"
        : float.TryParse(number, CultureInfo.InvariantCulture, out var broken) ? $"{broken + 0.5f}"
        : null;
}
