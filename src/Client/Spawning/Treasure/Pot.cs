using Engine;

/// <summary>Breaks as soon as something touches it.</summary>
public class Pot : Component, ITriggerListener
{
    private Vantrels? fsm;

    [Data]
    private bool isBroken;

    /// <summary>Above 0 for one that may hold a reward.</summary>
    public int potID;

    /// <summary>One of them shows how it breaks.</summary>
    public string[] breakStateNames = [];

    public void OnTriggerEnter(Collider other)
    {
        if (isBroken)
            return;
        isBroken = true;
        if (potID > 0)
            RewardManager.RequestPotReward(this);
        if (breakStateNames.Length > 0)
            fsm?.ChangeActiveStateByName(breakStateNames[PictureChance.Range(0, breakStateNames.Length)], null);
    }

    protected override void OnCreated() => fsm = GetComponent<Vantrels>();

    protected override void OnPhysicsStep() => fsm?.OnFixedUpdate();
}
