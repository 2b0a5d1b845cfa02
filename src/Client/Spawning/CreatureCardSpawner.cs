using Engine;
using KvPackSystem;
using Lockstep.Math;
using Lua;

/// <summary>Spawns the creatures of one tree.</summary>
public class CreatureCardSpawner : Component
{
    private readonly record struct Row(int CreatureID, string PrefabName);

    private readonly Dictionary<int, SceneObject> spawnedCreatures = [];
    private readonly ScenePoints points = new();
    private Action? onAllSpawned;
    private int spawnedCount;
    private int totalCount;

    /// <summary>Incremented with each list, so that an earlier one's late creatures are dropped.</summary>
    private int list;

    public int treeID = 1;
    public float defaultSpawnHeightOffset = 0.1f;

    /// <summary>Spawns the creatures in rows of this tree. Completes an earlier list that is still waiting.</summary>
    /// <param name="rows">Tables with treeID, creatureID and prefabName.</param>
    public void Execute(TableHandle rows, Action? onComplete)
    {
        OnSpawnerDone();
        list++;
        onAllSpawned = onComplete;
        Row[] own =
        [
            .. rows.GetArrayEnumerator<object?>()
                .OfType<TableHandle>()
                .Where(row => row.GetIntLoosely("treeID") == treeID)
                .Select(row => new Row(row.GetIntLoosely("creatureID"), row.GetStringLoosely("prefabName"))),
        ];
        spawnedCount = 0;
        totalCount = own.Length;
        if (totalCount == 0)
            OnSpawnerDone();
        foreach (Row row in own)
            Spawn(row.CreatureID, row.PrefabName);
    }

    /// <summary>Replaces the creature with this id, if there is one.</summary>
    public void Spawn(int creatureID, string prefabName)
    {
        if (creatureID == 0 || prefabName == "")
        {
            CountAnswer();
            return;
        }
        int asked = list;
        ResourceManager.Instance.LoadCharacter(
            prefabName,
            (SceneObject? template) =>
            {
                if (IsDestroyed || asked != list)
                    return;
                if (template != null)
                    Place(creatureID, template);
                CountAnswer();
            }
        );
    }

    public Transform GetAvaiableSpawnPoint() => points.Take(Transform);

    /// <summary>Calls the waiting callback, even if creatures are still loading.</summary>
    public void OnSpawnerDone()
    {
        Action? waiting = onAllSpawned;
        onAllSpawned = null;
        Guard.Tell(waiting);
    }

    private void CountAnswer()
    {
        if (++spawnedCount == totalCount)
            OnSpawnerDone();
    }

    private void Place(int creatureID, SceneObject template)
    {
        (Vector3 position, Quaternion rotation) = MakeRoom(creatureID);
        SceneObject creature = template.Copy(position, rotation);
        creature.Name = $"{SceneObjects.RemoveClonePostfix(creature.Name)}(treeID:{treeID})";
        RoomStatic.AttachToScene(creature);
        if (creature.GetComponent<Character>() is { } character)
        {
            character.transform3D.position = character.initialPosition = position.ToLVector3();
            character.transform3D.rotation = rotation.ToLQuaternion();
        }
        creature.GetComponent<KvCharacterMoveAgent>()?.DoInit();
        creature.GetComponent<ClickableCreature>()?.Init(treeID, creatureID, levelUpTipFxInLand: "");
        spawnedCreatures[creatureID] = creature;
    }

    /// <summary>The place of the replaced creature, or the next free one.</summary>
    private (Vector3, Quaternion) MakeRoom(int creatureID)
    {
        if (spawnedCreatures.Remove(creatureID, out SceneObject? previous) && previous.IsAlive())
        {
            (Vector3, Quaternion) place = (previous.Transform.Position, previous.Transform.Rotation);
            previous.DestroyNow();
            return place;
        }
        Transform point = GetAvaiableSpawnPoint();
        return (point.Position + Vector3.Up * defaultSpawnHeightOffset, point.Rotation);
    }
}
