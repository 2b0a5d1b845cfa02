/*
 * Keeps the head info in step with the monster and swaps a building's models. Entering the state
 * named by showFragmentModelStateNames replaces the complete model with the fragments. ShowRuin,
 * called at the end of the state of death, replaces either with the ruin.
 */
using Engine;

// A monster's head info and its models.
public partial class Monster : IShaderChanger
{
    public void UpdateHeadInfo() => headInfoDisplay.Update();

    public override void SetHeadInfo(Transform? headInfoTR, bool ignoreLvFmt)
    {
        base.SetHeadInfo(headInfoTR, ignoreLvFmt);
        UpdateHeadInfo();
    }

    protected override void OnStateChanged(BaseState newState, BaseState? previousState)
    {
        base.OnStateChanged(newState, previousState);
        headInfoDisplay.OnStateChanged(newState);
        if (newState.name != showFragmentModelStateNames)
            return;
        completeModel.OrNone()?.SceneObject.SetActive(false);
        fragmentModel.OrNone()?.SceneObject.SetActive(true);
    }

    IEnumerable<(Renderer, Shader?)> IShaderChanger.FindLaterShaders() =>
        bodyMesh.IsAlive() ? [(bodyMesh, MonsterFury.Look?.Shader)] : [];

    /// <summary>The complete model may still be there, since a strong blow skips the fragments.</summary>
    private void ShowRuin()
    {
        fragmentModel.OrNone()?.SceneObject.SetActive(false);
        // Without a ruin only the fragments go, and the complete model stays as it was.
        if (!ruin.IsAlive())
            return;
        completeModel.OrNone()?.SceneObject.SetActive(false);
        ruin.SceneObject.SetActive(true);
    }
}
