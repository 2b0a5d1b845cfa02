using Engine;

/// <summary>Holds when all monsters of a command are injured.</summary>
public class RbcMonsterHP : RoomBehaviorCondition
{
    private MonsterSpawner? spawner;

    public RoomCommandHandler? spawnerHandler;

    /// <summary>All values above 0 and up to 1 have the same effect: full HP count as 1, anything less as 0.</summary>
    public float hpLessThan;

    public override bool Evaluate() => spawner != null && IsHurt(spawner, hpLessThan);

    /// <summary>True for a destroyed spawner, which had no living monsters left.</summary>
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
