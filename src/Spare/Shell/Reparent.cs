/// <summary>Moves its object up the tree, and leaves it where it is in the world.</summary>
public sealed class Reparent : Component
{
    /// <summary>How many parents the object moves up.</summary>
    public int parentLevels;

    /// <summary>The object moves when the battle starts, not at once.</summary>
    public bool triggerOnGameStart;

    public void ModifyParent()
    {
        for (var i = 0; i < parentLevels && this.Alive() && Object.Parent.Alive(); i++)
            Object.SetParent(Object.Parent.Parent);
    }

    protected override void OnFirstStep()
    {
        if (triggerOnGameStart)
            InitialisationManager.Instance.onGameStartEvery.Add(ModifyParent);
        else
            ModifyParent();
    }
}

/// <summary>Hangs its object below another one.</summary>
public sealed class ReparentToObject : GameBehaviour
{
    /// <summary>The new parent, or the object that has it below itself.</summary>
    public SceneObject? newParent;

    /// <summary>The name of the new parent, when that lies below the object that is set.</summary>
    public string childParentName = "";

    /// <summary>The object jumps to its new parent.</summary>
    public bool resetTransforms;

    /// <summary>What jumps with resetTransforms: the object's place, and its turn.</summary>
    public bool resetPosition = true, resetRotation = true;

    /// <summary>The object moves by itself once the level is loaded.</summary>
    public bool reparentOnLoad = true;

    public override async Task OnPostLoad()
    {
        await base.OnPostLoad();
        if (reparentOnLoad)
            Reparent();
    }

    public void Reparent()
    {
        if (!newParent.Alive())
            return;
        Object.SetParent(newParent.FindDescendant(childParentName).OrNone() ?? newParent);
        if (resetTransforms && resetPosition)
            Transform.LocalPosition = Vector3.Zero;
        if (resetTransforms && resetRotation)
            Transform.LocalRotation = Quaternion.Identity;
    }
}

/// <summary>Switches things on or off a while after it was created.</summary>
public sealed class EnableAfterTime : Component
{
    public enum Mode { Enable, Disable }

    /// <summary>Seconds of the game until things are switched.</summary>
    public float time;

    /// <summary>The objects to switch.</summary>
    public List<SceneObject> objects = [];

    /// <summary>The components to switch.</summary>
    public List<Component> behaviours = [];

    /// <summary>Whether things are switched on, or off.</summary>
    public Mode mode;

    public void Enable()
    {
        objects.Living().ForEach(thing => thing.SetActive(mode == Mode.Enable));
        behaviours.Living().ForEach(behaviour => behaviour.enabled = mode == Mode.Enable);
    }

    protected override void OnCreate() => After(time, Enable);
}
