using Engine;
using KvPackSystem;

/// <summary>Somebody dresses here, tries out weapons and visits the smith. Moves cost nothing.</summary>
public class WardrobeRoom : Room
{
    /// <summary>Units a second that the steps of the pet's clip are made for.</summary>
    private const float PetPace = 2.4f;
    private const int TargetHP = 1000;

    private Footwork? petFeet;

    /// <summary>Fills the table "Wardrobe" with the functions called below.</summary>
    public string script = "";
    public Player? hero;
    public Player? smith;
    public MoveAgentAI? pet;

    /// <summary>Takes all blows and forgets them.</summary>
    public FightableCharacter? target;

    /// <summary>Puts on the next piece of a kind: "head", "body", "face" or "weapon".</summary>
    public void Change(string part) => PutOnFace(LuaManager.Instance!.CallFunction("Wardrobe.next", part));

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        hero!.curSP = hero.maxSP;
        target!.curHP = target.maxHP;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SonantBankLoader.LoadBanks();
        target!.maxHP = TargetHP;
        petFeet = new(pet!.GetComponent<ClipPlayer>()!, PetPace);
        SetSelfPlayerID(1);
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile(script);
        PutOnFace(scripts.CallFunction("Wardrobe.begin", hero, smith, pet));
    }

    protected override void OnFrame() => petFeet!.Follow(World.Clock.Delta);

    /// <param name="answer">Of a script: the face's name, if another is wanted.</param>
    private void PutOnFace(object?[]? answer)
    {
        if (answer is [string face, ..])
            hero!.customization!.ChangeFace(face, null);
    }
}
