/// <summary>What a player takes, holds and touches.</summary>
public sealed class PlayerPickups(Player player)
{
    /// <summary>The last one first.</summary>
    private readonly List<InteractiveObject> interactiveObjects = [];

    public InteractiveObject? InReach => interactiveObjects.FirstOrDefault();

    public void TakeEffect(string effectName)
    {
        if (!player.isDead)
            player.AddStatusEffect(effectName, player.SceneObject);
    }

    public void TakeSPBall() => player.ChangeSP(player.maxSP, ChangeStatus.RecSPCommon);

    public bool CanTake(Food food) => false;

    public void Take(Food food) { }

    public void UseProp() { }

    public void Reach(InteractiveObject item) { }

    public void Leave(InteractiveObject item) { }
}
