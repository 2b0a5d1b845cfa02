using Engine;
using Lockstep.Collision;
using Lockstep.Math;

// Position, rotation and movement of characters. Functions that take floats or the name of a place change only the
// displayed transform, unless they say otherwise.
public static partial class CharacterHelper
{
    public static void ScaleCharacter(SceneObject? character, float scale)
    {
        if (character.IsAlive())
            character.Transform.LocalScale *= scale;
    }

    public static void SetCharacterScale(SceneObject? character, float scale)
    {
        if (character.IsAlive())
            character.Transform.LocalScale = Vector3.One * scale;
    }

    /// <param name="posName">The name of a scene object at the wanted place.</param>
    public static void SetPosition(SceneObject? character, string posName)
    {
        if (character.IsAlive() && FindPlace(posName) is { } place)
            character.Transform.Position = place.Position;
    }

    /// <inheritdoc cref="SetPosition"/>
    public static void SetRotation(SceneObject? character, string rotName)
    {
        if (character.IsAlive() && FindPlace(rotName) is { } place)
            character.Transform.Rotation = place.Rotation;
    }

    /// <summary>Moves a character to the position and rotation of a scene object, in the simulation as well.</summary>
    public static void SetTransform(SceneObject? character, string trName)
    {
        if (!character.IsAlive() || FindPlace(trName) is not { } target)
            return;
        var place = SimulatedPlace.Of(target);
        character.Transform.SetPose(place.Position, place.Rotation);
        if (character.GetComponent<KvTransform>() is not { } simulated)
            return;
        simulated.position = place.Position.ToLVector3();
        simulated.rotation = place.Rotation.ToLQuaternion();
    }

    public static void RotateAroundUp(SceneObject? character, float angle)
    {
        if (character.IsAlive())
            character.Transform.LocalRotation *= Quaternion.AngleAxis(angle, Vector3.Up);
    }

    /// <summary>Places a player, if there is ground below the place.</summary>
    public static void SetPlayerPositionSafe(int playerID, LVector3 pos) =>
        RoomStatic.GetPlayer(playerID)?.SetPositionSafe(pos);

    public static void SetPlayerPosition(int playerID, LVector3 pos) =>
        RoomStatic.GetPlayer(playerID)?.transform3D.position = pos;

    public static void SetCharacterPosition(Character? character, LVector3 pos)
    {
        if (!character.IsAlive())
            return;
        character.transform3D.position = pos;
        character.Transform.Position = pos.ToVector3();
    }

    public static void SetCharacterRotation(Character? character, LQuaternion rot)
    {
        if (!character.IsAlive())
            return;
        character.transform3D.rotation = rot;
        character.Transform.Rotation = rot.ToQuaternion();
    }

    public static void SetPlayerRotation(int playerID, LQuaternion rot) =>
        RoomStatic.GetPlayer(playerID)?.transform3D.rotation = rot;

    public static LVector3 GetPlayerPosition(int playerID) =>
        RoomStatic.GetPlayer(playerID)?.transform3D.position ?? LVector3.zero;

    public static LQuaternion GetPlayerRotation(int playerID) =>
        RoomStatic.GetPlayer(playerID)?.transform3D.rotation ?? LQuaternion.identity;

    /// <summary>Places a character that isn't part of a simulation.</summary>
    public static void TeleportCharacter(SceneObject? character, float x, float y, float z) =>
        character.OrNone()?.GetComponent<MoveAgentAI>()?.TeleportAnyway(new(x, y, z));

    /// <summary>Teleports a player to the nearest other player on its side.</summary>
    public static void TeleportToNearestPlayer(int playerID)
    {
        Player? player = RoomStatic.GetPlayer(playerID);
        FightableCharacter? friend = FactionManager.Instance.FindFriend(
            player,
            static other => other is Player,
            float.MaxValue,
            CharacterFindMode.Closest
        );
        if (friend != null)
            player!.moveAgent?.Teleport(friend.transform3D.position);
    }

    /// <summary>
    /// Lets a player walk to an object in the scene. The callback runs on arrival, or at once if the player is near
    /// enough or can't walk there.
    /// </summary>
    /// <param name="moveToHome">Without effect.</param>
    public static void MoveToNPC(string characterName, string npcName, Action? callback, bool moveToHome = false)
    {
        if (
            RoomStatic.GetCharacter(characterName) is Player player
            && RoomStatic.FindSceneObject(npcName) is { } npc
            && player.GetMoveToState() is { } walk
        )
        {
            walk.Setup(player.Transform, npc.Transform, callback);
            float distance = Vector3.Distance(
                SimulatedPlace.Of(npc.Transform).Position,
                SimulatedPlace.Of(player.Transform).Position
            );
            if (distance > walk.adjustedDistanceThresholdToTarget)
            {
                player.ChangeActiveState(walk);
                return;
            }
        }
        Guard.Tell(callback);
    }

    public static void StopMove(string characterName)
    {
        if (RoomStatic.GetCharacter(characterName) is FightableCharacter { isDead: false } character)
            character.ChangeToIdleState(force: false);
    }

    private static Transform? FindPlace(string name) => RoomStatic.FindSceneObject(name, activeOnly: true)?.Transform;
}
