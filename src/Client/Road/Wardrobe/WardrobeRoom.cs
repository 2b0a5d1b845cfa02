using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>A room for changing clothes, trying out weapons and visiting the smith. Moves cost no SP.</summary>
public class WardrobeRoom : Room
{
    /// <summary>The speed, in units a second, at which the pet's running clip looks right.</summary>
    private const float PetPace = 2.4f;
    private const int TargetHP = 1000;

    private static readonly string[] parts = ["head", "body", "face", "weapon"];

    private SharedCause change = null!;
    private SharedCause visit = null!;
    private Footwork? petFeet;

    /// <summary>The script that defines the table "Wardrobe", whose functions this class calls.</summary>
    public string script = "";
    public Player? hero;
    public Player? smith;
    public MoveAgentAI? pet;

    /// <summary>A dummy whose HP are refilled in each step.</summary>
    public FightableCharacter? target;

    /// <summary>Puts on the next piece of a kind: "head", "body", "face" or "weapon".</summary>
    public void Change(string part) => change.Happen(Array.IndexOf(parts, part));

    /// <summary>Sends the hero to the smith.</summary>
    public void Visit() => visit.Happen();

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        hero!.curSP = hero.maxSP;
        target!.curHP = target.maxHP;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        change = new(this, PutOnNext) { IsForOne = true };
        visit = new(this, GetComponent<UIMoveToNpc>()!.RunImmediately) { IsForOne = true };
    }

    protected override void OnStart()
    {
        base.OnStart();
        SonantBankLoader.LoadBanks();
        target!.maxHP = TargetHP;
        AddCharacter(target); // So that attacks find it.
        petFeet = new(pet!.GetComponent<ClipPlayer>()!, PetPace);
        SetSelfPlayerID(1);
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        PutOnFace(scripts.CallFunction("Wardrobe.begin", hero, smith, pet));
    }

    protected override void OnFrame() => petFeet!.Follow(World.Clock.Delta);

    private void PutOnNext(int part) => PutOnFace(LuaManager.Instance!.CallFunction("Wardrobe.next", parts[part]));

    /// <param name="answer">A script's result: the name of the new face, or nothing to keep the present one.</param>
    private void PutOnFace(object?[]? answer)
    {
        if (answer is [string face, ..])
            hero!.customization!.ChangeFace(face, null);
    }
}
