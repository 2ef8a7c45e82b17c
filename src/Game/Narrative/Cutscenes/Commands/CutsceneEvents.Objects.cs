// Commands for the parts of the scene.
public sealed partial class CutsceneEvents
{
    public void EnableRenderers(string name) => SwitchRenderers(name, on: true);
    public void DisableRenderers(string name) => SwitchRenderers(name, on: false);
    public void StopAnimation(string target) => Player(AnimationEventInfo.Parse(target)).OrNone()?.Stop();

    public void EnableGameObject(string name)
    {
        if (Required(name).OrNone() is not { } extra)
            return;
        extra.SetActive(true);
        if (extra.Get<GridObject>().Alive() && cutscene.actors.Contains(extra) && extra.Below<Animator>().OrNone() is { } figure)
            Cutscene.UpdateActorLayer(figure);
    }

    public void DisableGameObject(string name)
    {
        if (Required(name).OrNone() is { } extra)
            cutscene.Run(Hush(extra));

        static IEnumerator Hush(SceneObject extra)
        {
            if (extra.Below<CutsceneAudio>().OrNone() is { } sound)
                yield return sound.FadeAndStop();
            extra.OrNone()?.SetActive(false);
        }
    }

    /// <summary>"Open" reaches all below the cutscene, "Open Gate" all below that object.</summary>
    public void Broadcast(string text)
    {
        var words = text.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries);
        if (words is [var call])
            cutscene.Object.Broadcast(call);
        else if (words is [_, var name] && !Extra(name).Alive())
            Log.Error($"No child of name {name} found for {cutscene.Name}.");
        else if (words is [var told, var whom])
            Extra(whom)!.Broadcast(told);
    }

    /// <summary>"Animation0 Arrive"; without a clip's name the player's default one.</summary>
    public void PlayAnimation(string text)
    {
        var info = AnimationEventInfo.Parse(text);
        if (Player(info).OrNone() is not { } player)
            return;
        player.DefaultClip = player.Clips.Find(clip => clip.Name == info.animationState) ?? player.DefaultClip;
        player.Play();
    }

    /// <summary>"Actor0 Salute" or "Animation1 Open": sets that trigger.</summary>
    public void PlayAnimatorState(string text)
    {
        var info = AnimationEventInfo.Parse(text);
        var figure = info.ActorIndex == -1 ? cutscene.animators.GetSafe(info.AnimationIndex) : Figure(info.ActorIndex);
        if (!figure.Alive())
            return;
        figure.SetTrigger(info.animationState ?? "");
        if (cutscene.skipping)
            figure.Speed = 1;
    }

    /// <summary>The figure takes the value as whatever kind its parameter of that name is.</summary>
    public void SetAnimatorParameter(ClipEvent call)
    {
        var controller = Owner(call.Int).OrNone()?.AniController.OrNone()
            ?? cutscene.animators.GetSafe(call.Int).OrNone()?.Below<AnimatorController>();
        if (!controller.Alive())
            return;
        controller.SetFloat(call.Text, call.Float);
        controller.SetInt(call.Text, (int)call.Float);
        controller.SetBool(call.Text, (int)call.Float != 0);
        controller.SetTrigger(call.Text);
    }

    ClipPlayer? Player(AnimationEventInfo info) => cutscene.animations.GetSafe(info.AnimationIndex);

    SceneObject? Required(string name)
    {
        if (!Extra(name).Alive())
            Log.Error($"GameObject: {name} not found for cutscene {cutscene.cutsceneName}");
        return Extra(name);
    }

    /// <summary>Of a unit's skins, only the one that it wears.</summary>
    void SwitchRenderers(string name, bool on)
    {
        if (Extra(name).OrNone() is not { } extra)
            return;
        var unit = extra.Get<Entity>();
        foreach (var renderer in extra.AllBelow<Renderer>(inactive: true))
            if (renderer.Get<ModelOption>().OrNone() is not { } option)
                renderer.Object.SetActive(on);
            else if (!unit.Alive())
                Log.Error($"No Entity on {extra}");
            else if (option.optionName == unit.animationConfig.OrNone()?.Skin)
                renderer.Object.SetActive(on);
    }
}
