using QUON.Utils;

namespace Brisko.Widget;

/// <summary>The stack of a menu scene's screens, the top one first.</summary>
public sealed class WidgetManager : Component
{
    static WidgetManager? instance;

    public readonly EventList<Widget> OnWidgetPushEvent = new();

    /// <summary>Raised by a screen that wants the hub to close it.</summary>
    public readonly EventList<WidgetName> OnPop = new();

    /// <summary>The template that lists the screens, if not the usual one.</summary>
    public WidgetDatabase? database;

    readonly List<Widget> m_stack = [], m_pooledWidgets = [];
    SceneObject? m_parent;
    int coming;

    /// <summary>None in a scene without screens.</summary>
    public static WidgetManager? Instance => instance = instance.OrNone() ?? Scenes.First<WidgetManager>();

    public int TotalCount => m_stack.Count;
    public Widget? Top => m_stack.FirstOrDefault();
    public WidgetName ActiveWidgetId => m_stack[0].Id;

    /// <summary>A screen was pushed and isn't there yet.</summary>
    public bool IsPushing => coming > 0;

    /// <summary>Puts a screen on the stack. One that is kept shows at once, any other in the next frame.</summary>
    /// <param name="lastActive">The screen below stays in sight.</param>
    /// <param name="firstChild">The new one lies behind the others.</param>
    public void Push(WidgetName id, bool isPlayHideTween = true, bool lastActive = false, bool lastInteractive = false,
        bool firstChild = false) =>
        Open(id, isPlayHideTween, lastActive, lastInteractive, firstChild, keepsHandle: true).Forget();

    /// <summary>Puts a screen on the stack, and fails when it can't be made.</summary>
    public Task<Widget> PushAsync(WidgetName id, bool isPlayHideTween = true, bool lastActive = false,
        bool lastInteractive = false, bool firstChild = false) =>
        Open(id, isPlayHideTween, lastActive, lastInteractive, firstChild, keepsHandle: false);

    public void Pop(bool isPlayShowTween = true)
    {
        if (TotalCount == 0)
            Log.Info("<color=red>There is no more Widget in stack:</color>");
        else
            Close(m_stack[0], isPlayShowTween);
    }

    public void Pop(WidgetName id, bool isPlayShowTween = true)
    {
        if (TotalCount == 0)
            Log.Info("<color=red>There is no more item in stack:</color>");
        else if (GetWidget(id).OrNone() is not { } widget)
            Log.Info($"<color=red>There is no Active Widget by this Id:</color> {id}");
        else
        {
            Close(widget, isPlayShowTween);
            AddressableManager.Instance.ReleaseKey($"{id}");
        }
    }

    /// <summary>A screen by its name, if it is in the stack.</summary>
    public Widget? GetWidget(WidgetName name) => m_stack.Find(widget => widget.Id == name);

    public void UpdateWidget(WidgetName name) => GetWidget(name).OrNone()?.UpdateWidget();

    public void UnWindStack()
    {
        m_pooledWidgets.Living().ForEach(widget => widget.DestroyWidget());
        m_pooledWidgets.Clear();
        m_stack.Clear();
    }

    /// <summary>Takes over a screen that stands in the scene.</summary>
    public void FindCurrentWidget()
    {
        if (m_parent.OrNone()?.Below<Widget>().OrNone() is not { } widget)
            return;
        Log.Info($"Adding current widget{widget.Name}");
        m_pooledWidgets.Add(widget);
        LoadIn(widget, firstChild: false);
    }

    protected override void OnCreate()
    {
        if (!TheOne.FirstWins(ref instance, this))
            return;
        if (Scenes.Tagged("Parent") is not [var parent, ..])
        {
            Log.Error("<color=red>Create new tag Parent & assign it to Canvas(parent):</color>");
            return;
        }
        m_parent = parent;
        Log.Info($"Widget Parent: {parent.Name}");
        FindCurrentWidget();
    }

    async Task<Widget> Open(WidgetName id, bool isPlayHideTween, bool lastActive, bool lastInteractive, bool firstChild,
        bool keepsHandle)
    {
        var below = m_stack.FirstOrDefault();
        if (!lastActive)
            below.OrNone()?.Hide(isPlayHideTween, false, true);
        below.OrNone()?.EnableCanvasGroupInteractable(lastInteractive);

        var widget = m_pooledWidgets.Find(kept => kept.Id == id);
        if (!widget.Alive() || !widget.IsPoolOnLoad)
        {
            coming++;
            await Run(NextFrame());
            coming--;
            // The scene has ended meanwhile.
            if (!this.Alive())
                throw new OperationCanceledException();
            if (!(widget = Make(id, keepsHandle)).Alive())
            {
                m_stack.FirstOrDefault().OrNone()?.Show(isPlayHideTween && !lastActive);
                throw new FileNotFoundException($"There is no template for the screen {id}.");
            }
        }
        LoadIn(widget, firstChild);
        OnWidgetPushEvent.Raise(widget);
        return widget;

        static IEnumerator NextFrame()
        {
            yield return null;
        }
    }

    Widget? Make(WidgetName id, bool keepsHandle)
    {
        database = database.OrNone() ?? Templates.Get(WidgetDatabase.Address).OrNone()?.Get<WidgetDatabase>();
        if (database.OrNone()?.database.Find(row => row.Id == id) is not { } row)
            return null;
        var handle = ResourceHelper.Load(row.perfabPath);
        if (keepsHandle)
            AddressableManager.Instance.SetAssetOperationHandle($"{id}", handle);
        if (WidgetDatabase.TemplateOf(handle).OrNone() is not { } template)
            return null;
        var widget = template.Object.Copy(m_parent).Get<Widget>()!;
        (widget.Id, widget.IsPoolOnLoad) = (id, row.PoolOnLoad);
        m_pooledWidgets.Add(widget);
        return widget;
    }

    void LoadIn(Widget widget, bool firstChild)
    {
        widget.Object.SetParent(m_parent, keepWorld: false);
        widget.Object.SiblingIndex = firstChild ? 0 : m_parent!.Children.Count - 1;
        widget.Init();
        // On the stack first: what it pushes as it shows must come to lie above it.
        m_stack.Insert(0, widget);
        widget.Show(true);
    }

    void Close(Widget widget, bool isPlayShowTween)
    {
        if (TotalCount > 1)
            m_stack[1].Show(isPlayShowTween);
        widget.Hide(true, false, true);
        m_stack.Remove(widget);
        if (widget.IsPoolOnLoad)
            return;
        if (widget.Leaving is { } leaving)
            leaving.Then(Discard);
        else
            Discard();

        void Discard()
        {
            m_pooledWidgets.Remove(widget);
            widget.DestroyWidget();
        }
    }
}
