using ZORV_HORDE.Environment;
using ZORV_HORDE.Waves;

/// <summary>A wave battle on three small sections, each bordering on both others.</summary>
sealed class WaveMap : IDisposable
{
    const string Level = """
        children:
          - Horde:
              components:
                - HordeManager: { _playerEntity: $queen, _environmentManager: /Horde, _waveManager: /Waves, _patrolManager: /Horde }
                - EnvironmentManager: { Sections: [$West, $East, $South], outerSpawnPoints: [/Gate] }
                - PatrolManager: { matriachPatrolRoute: /Trail }
          - Grid:
              extends: grid/Grid
              plan:
                drawing: |
                  +---+---+---+---+---+---+
                  | w   w   w D e   e   e |
                  +   +   +   +   +   +   +
                  | w   w   w | e   e   e |
                  +   +   +   +   +   +   +
                  | w   w   w D e   e   e |
                  +-D-+---+---+---+---+-D-+
                  | s   s   s   s   s   s |
                  +---+---+---+---+---+---+
                rooms: { w: {}, e: {}, s: {} }
                marks: { D: { extends: props/Door } }
                sections:
                  West:
                    rooms: w
                    section: { MatriachSpawnPoint: $nest, MatriarchTutorialSpawnPoint: $nest }
                    children:
                      - Nest: { id: nest, at: [0, 0, 3] }
                      - Round: { components: [SectionPatrolRoute], children: [Stop: { at: [1, 0, 2], components: [PatrolPoint] }] }
                  East:
                    rooms: e
                    section: { civilians: [$clerk] }
                    children: [Clerk: { id: clerk, extends: units/Civilian, at: [5, 0, 3], active: false }]
                  South: { rooms: s }
          - Waves: { components: [WaveManager: { turn: Human, StartOnActive: false }] }
          - Gate: { at: [3, 0, 0], components: [SpawnPoint, GridObject, ExitTile] }
          - Trail: { components: [PatrolRoute], children: [Stop: { components: [PatrolPoint] }] }
          - Matriarch: { id: queen, extends: units/Matriarch, components: [Entity: { invincible: true }] }
        """;

    readonly TestContent content;

    /// <param name="rows">The waves of two levels alike, as their table writes them; without any, three single guards.</param>
    public WaveMap(params string[] rows)
    {
        var waves = $"[{string.Join(',', rows.Length > 0 ? rows : [Guards(1), Guards(1), Guards(1)])}]";
        content = TestContent.Over(("scenes/Level_ZORV_HordeMap", Level),
            ("tables/GameplayData", "{ totalPlayerUnits: 12, LoopCount: 3 }"),
            ("tables/LevelData", $"[{{ waves: {waves} }}, {{ waves: {waves} }}]"));
        // The first battle always begins in the first section.
        Run = new("Level_ZORV_HordeMap");
        NetworkManager.Instance.NetworkService.UpdateTutorialStatus(PlayerState.TutorialCompleteKey, PlayerState.Instance.isTutorialComplete = true);
        Run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 60);
    }

    public TestRun Run { get; private set; }

    public static WaveManager Sender => WaveManager.Instance!;
    public static EnvironmentManager Map => EnvironmentManager.Instance!;
    public static List<Entity> Humans => Sender.AllBelow<Entity>().FindAll(unit => unit.IsAlive);

    public static string Guards(int count) => $"{{ weightedUnitsToSpawn: {count}, weightedUnits: [{{ unitCode: LOW, weight: 1 }}] }}";

    public void PlayRound()
    {
        var round = TurnManager.Instance.turnsPassed;
        TurnManager.Instance.OnButtonPress();
        Run.Until(() => TurnManager.Instance.turnsPassed > round && TurnManager.Instance.waitsForPlayer, seconds: 300);
    }

    public void Reload(int laterStart = 0)
    {
        Run.Save();
        Load(laterStart);
    }

    /// <param name="laterStart">The wave that the player chose for a new game.</param>
    public void Load(int laterStart = 0)
    {
        Run = Run.Load(prepare: () => PlayerState.Instance.OnInitialized.Add(() =>
            PlayerState.Instance.wavesClearedData.userWavesCleared.overrideWave = laterStart));
        Run.Until(() => TurnManager.Instance.waitsForPlayer, seconds: 60);
    }

    public void Dispose()
    {
        using (content)
            Run.Dispose();
    }
}
