using Engine;

/// <summary>Holds when all monsters of a command are hurt.</summary>
public class RbcMonsterHP : RoomBehaviorCondition
{
    private MonsterSpawner? spawner;

    public RoomCommandHandler? spawnerHandler;

    /// <summary>Any number above 0 and up to 1 means the same: whole HP count as 1, all others as 0.</summary>
    public float hpLessThan;

    public override bool Evaluate() => spawner != null && IsHurt(spawner, hpLessThan);

    /// <summary>A spawner whose monsters are all dead may be gone.</summary>
    internal static bool IsHurt(MonsterSpawner spawner, float hpLessThan)
    {
        if (!spawner.IsAlive())
            return true;
        if (!spawner.IsSpawnCompleted())
            return false;
        foreach (IMonster monster in spawner.aliveMonsters)
        {
            FightableCharacter character = monster.GetCharacter();
            if (character.curHP / Math.Max(1, character.maxHP) >= hpLessThan)
                return false;
        }
        return true;
    }

    protected override void OnCreated()
    {
        if (spawnerHandler.IsAlive())
            spawnerHandler.onImplementerCreated += made => spawner = made as MonsterSpawner;
        else
            Log.Warning($"[Command] null handler of {nameof(RbcMonsterHP)}: {SceneObject.Name}");
    }
}
