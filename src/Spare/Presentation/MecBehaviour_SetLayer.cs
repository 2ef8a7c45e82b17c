/// <summary>Lets another layer show while the state lasts. The first layer is never blended.</summary>
public sealed class MecBehaviour_SetLayer : StateBehaviour
{
    const float weightPerSecond = 3;

    /// <summary>The name of the layer.</summary>
    public string layerName = "";

    /// <summary>How much the layer shows, from 0 to 1.</summary>
    public float desiredLayerWeight = 1;

    /// <summary>The layer shows at once; otherwise it comes in within a third of a second.</summary>
    public bool setImmediately = true;

    int layerToSet;
    float currentLayerWeight;

    protected override void OnEnter(Animator animator, string state) => layerToSet = animator.LayerIndex(layerName);

    protected override void OnStep(Animator animator, string state) => Weigh(animator,
        setImmediately ? desiredLayerWeight : Maths.MoveToward(currentLayerWeight, desiredLayerWeight, weightPerSecond * Time.Step));

    protected override void OnExit(Animator animator, string state) => Weigh(animator, 0);

    void Weigh(Animator animator, float weight)
    {
        if (layerToSet > 0)
            animator.SetWeight(layerToSet, currentLayerWeight = weight);
    }
}
