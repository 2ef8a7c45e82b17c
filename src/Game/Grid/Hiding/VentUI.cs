using Game;

/// <summary>Draws the ways through the ducts and what they cost, while an opening is selected.</summary>
public sealed class VentUI : Component
{
    // Ways that share a duct lie this much above each other.
    const float layer = 0.001f;
    const float defaultSpeed = 2, hoverSpeed = 3.3f;

    /// <summary>So many cells of duct are rather taken than another opening crossed.</summary>
    const int detour = 100;

    static readonly Colour defaultBackgroundColour = new(45 / 255f, 45 / 255f, 45 / 255f);
    static readonly Colour hoverBackgroundColour = new(64 / 255f, 7 / 255f, 7 / 255f);
    static readonly Colour defaultFlowColour = new(146 / 255f, 146 / 255f, 146 / 255f);
    static readonly Colour hoverFlowColour = new(1, 0, 0);

    /// <summary>The sign over the opening.</summary>
    public Canvas? apCostCanvas;

    /// <summary>Says what the price is for.</summary>
    public Label? costText;

    /// <summary>Shows the price in figures.</summary>
    public Label? apValueText;

    /// <summary>Says that the figures are action points.</summary>
    public Label? apText;

    /// <summary>Shown in place of the price where none applies.</summary>
    public Label? emptyText;

    /// <summary>Lights up when the unit in the selected opening can come here.</summary>
    public Picture? glowImage;

    /// <summary>How high above the tiles the ways are drawn.</summary>
    public float uiHeight = 2;

    /// <summary>One cell of a way that leads north.</summary>
    public SceneObject? straightPrefab;

    /// <summary>One cell of a way that comes from the south and turns west.</summary>
    public SceneObject? cornerLeftPrefab;

    /// <summary>One cell of a way that comes from the south and turns east.</summary>
    public SceneObject? cornerRightPrefab;

    Vent vent = null!;
    HighlighterController? hc;
    float highestOffset;

    public bool isHovered { get; private set; }

    protected override void OnCreate()
    {
        vent = Get<Vent>()!;
        hc = Get<HighlighterController>();
    }

    public void InitUI()
    {
        DisableGlow();
        ClearUIAPCost();
        ClearUIPath();
    }

    public void DisplayUI()
    {
        if (!enabled || vent.hidingSpot.occupier.Alive() && !vent.isSelected
            && vent.hidingSpot.occupier.uiInfo.OrNone() is not { isSelected: true })
            return;
        GeneratePathUI();
        DisplayAPCosts();
    }

    public void HideUI()
    {
        if (!enabled)
            return;
        ClearUIPath();
        ClearUIAPCost();
    }

    void GeneratePathUI()
    {
        if (!vent.connections.Exists(connection => connection.pathUIElements.Count > 0))
            CreatePathsUI();
        ShowPieces(true);
    }

    void CreatePathsUI()
    {
        // All openings of a system show the same ducts: those of the first that was looked at.
        var ducts = vent.connections.Select(connection => connection.OtherVent.OrNone()?.allConnectionNodes)
            .FirstOrDefault(nodes => nodes is { Count: > 0 }) ?? [];
        for (var i = 0; i < vent.connections.Count; i++)
            if (FindWay(vent.connections[i].otherHidingSpot, ducts) is { } way)
                CreatePathUI(vent.connections[i], way, i * layer);
    }

    List<PathNode>? FindWay(HidingSpot? other, HashSet<PathNode> ducts)
    {
        if (other.OrNone()?.InternalTile.OrNone() is not { } end || vent.hidingSpot.InternalTile.OrNone() is not { } start)
            return null;
        return Pathfinding.Instance.FindPath(start.pathNode, end.pathNode, static node => node.allConnections,
            (from, to) => !Pathfinding.IsDiagonal(from, to) && !to.tile.InRoom && (ducts.Count == 0 || ducts.Contains(to)),
            // Ducts run north and south as far as they can, and past another opening only where none leads round it.
            static (from, to) => (int)(MathF.Abs(from.Position.X - to.Position.X) + 1)
                + (to.gridObject.GetRelativeGridObjectWithComponent<Vent>().Alive() ? detour : 0),
            Pathfinding.DefaultHeuristic);
    }

    void CreatePathUI(VentConnection connection, List<PathNode> nodes, float offset)
    {
        for (var i = 1; i < nodes.Count - 1; i++)
        {
            var here = nodes[i].Position;
            Vector3 before = here - nodes[i - 1].Position, after = nodes[i + 1].Position - here;
            var template = Maths.FloorAngle(before, after) switch
            {
                > 80 and < 100 => cornerRightPrefab,
                < -80 and > -100 => cornerLeftPrefab,
                _ => straightPrefab,
            };
            if (!template.Alive())
                continue;
            var piece = template.Copy(here with { Y = here.Y + uiHeight + offset }, Maths.Look(before), Object);
            connection.pathUIElements.Add(piece);
            if (piece.Below<MeshRenderer>().OrNone() is { } renderer)
                renderer.Material = connection.look ??= renderer.Material.Copy();
        }
        connection.separation = offset;
        highestOffset = MathF.Max(highestOffset, offset);
        vent.allConnectionNodes.UnionWith(nodes);
    }

    void ClearUIPath() => ShowPieces(false);

    void ShowPieces(bool show)
    {
        foreach (var connection in vent.connections)
            foreach (var piece in connection.pathUIElements.Living())
                piece.SetActive(show && connection.otherHidingSpot.OrNone() is { IsPurged: false });
    }

    void DisplayAPCosts()
    {
        foreach (var other in OtherUIs)
            other.DisplayUnoccupiedText(showPrice: other != this && vent.isSelected);
    }

    void ClearUIAPCost() => OtherUIs.ForEach(other => other.HideAPCost());

    List<VentUI> OtherUIs => vent.connections.Select(connection => connection.OtherVent.OrNone()?.ventUI).Living();

    void DisplayUnoccupiedText(bool showPrice)
    {
        if (!apCostCanvas.Alive())
            return;
        apCostCanvas.enabled = !vent.hidingSpot.occupier.Alive() && !vent.hidingSpot.IsPurged;
        if (apValueText.Alive())
            apValueText.Text = $"{Vent.CalculateVentAPCost()}";
        foreach (var text in new[] { apValueText, apText, costText }.Living())
            text.enabled = showPrice;
        if (emptyText.Alive())
            emptyText.enabled = !showPrice;
    }

    void HideAPCost()
    {
        if (apCostCanvas.Alive())
            apCostCanvas.enabled = false;
    }

    public void HoverEnterUI()
    {
        isHovered = true;
        AdjustPathHeight();
        EnableGlow();
    }

    public void HoverExitUI()
    {
        isHovered = false;
        DisableGlow();
        AdjustPathHeight();
    }

    /// <summary>Lights up as a way out, if the selected unit can come here.</summary>
    void EnableGlow()
    {
        if (vent.connections.Exists(connection =>
            connection.OtherVent.OrNone() is { isSelected: true } other && other.IsValidTransferTarget(vent)))
            Glow(true);
    }

    void DisableGlow() => Glow(false);

    void Glow(bool on)
    {
        if (glowImage.Alive())
            glowImage.enabled = on;
        if (!hc.Alive())
            return;
        hc.allowHighlightInShroud = on;
        // The selected opening keeps its outline when the pointer leaves.
        if (on || vent.isSelected)
            hc.GlowOn();
        else
            hc.GlowOff();
    }

    void AdjustPathHeight()
    {
        foreach (var connection in vent.connections)
            if (connection.OtherVent.OrNone() is { isSelected: true } other)
                other.ventUI.AdjustHeight();
    }

    /// <summary>The way to the hovered opening lies above all others.</summary>
    void AdjustHeight()
    {
        foreach (var connection in vent.connections)
        {
            var isHovered = connection.OtherVent.OrNone()?.ventUI.isHovered == true;
            var height = uiHeight + (isHovered ? highestOffset + layer : connection.separation);
            foreach (var piece in connection.pathUIElements.Living())
                piece.Transform.Position = piece.Transform.Position with { Y = height };
        }
    }

    protected override void OnStep()
    {
        if (!vent.isSelected)
            return;
        foreach (var connection in vent.connections)
        {
            if (connection.look is not { } look || connection.OtherVent.OrNone() is not { } other)
                continue;
            var isHovered = other.ventUI.isHovered;
            var leadsOut = isHovered && vent.IsValidTransferTarget(other);
            look.Set("_BackgroundColour", leadsOut ? hoverBackgroundColour : defaultBackgroundColour);
            look.Set("_FlowColour", leadsOut ? hoverFlowColour : defaultFlowColour);
            look.Set("_FlowTime", connection.pathFlowTime);
            connection.pathFlowTime += Time.Step * (isHovered ? hoverSpeed : defaultSpeed);
        }
    }

    /// <summary>Lets the unit inside see where its system leads. Every new reckoning of the fog calls it.</summary>
    public void RevealConnections()
    {
        var spot = vent.hidingSpot;
        if (vent.connections.Count == 0)
            return;
        if ((spot.isEntering || spot.isExiting || spot.occupier.Alive())
            && spot.ExternalTile.OrNone()?.tileFOW.OrNone() is { } fog && IsUnseen(fog))
            fog.RevealTile();
        if (!spot.occupier.Alive())
            return;
        foreach (var connection in vent.connections)
            if (connection.otherHidingSpot.OrNone()?.ExternalTile.OrNone() is { } end && IsUnseen(end.tileFOW))
                end.tileFOW.ShroudTile(removeBlackout: true);
    }

    static bool IsUnseen(TileFogOfWar fog) =>
        fog.fowState is TileVisibilityState.Blackout or TileVisibilityState.Shroud;
}
