using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Finds food and grass for robots.</summary>
public static class RobotAIUtils
{
    private static readonly List<string> exceptGrassList = [];

    /// <summary>Food that the player may take and no other robot is after. Of equally distant ones the last.</summary>
    /// <param name="type">None for any kind.</param>
    /// <param name="radius">Null for any distance.</param>
    public static Food? FindFood(Player? player, EFoodType type, LFloat? radius, CharacterFindMode mode)
    {
        if (!player.IsAlive())
            return null;
        Food? found = null;
        LFloat best = LFloat.zero;
        foreach (Food food in RoomStatic.GetFoods(type))
        {
            if (food.isAITarget || !food.IsValid() || !player.CheckCanGetFood(food))
                continue;
            LFloat distance = (food.transform3D.position - player.transform3D.position).magnitude;
            if (distance > (radius ?? LFloat.MaxValue))
                continue;
            bool isBetter = mode switch
            {
                CharacterFindMode.Closest => found == null || distance <= best,
                CharacterFindMode.Farthest => distance >= best,
                _ => false,
            };
            if (isBetter)
                (found, best) = (food, distance);
        }
        return found;
    }

    /// <summary>The nearest grass where neither the player nor its opponent is, nor where the player was last.</summary>
    /// <param name="skip">Names of more grass that doesn't count.</param>
    public static Transform? FindGrass(Player? player, List<string>? skip = null)
    {
        if (!player.IsAlive())
            return null;
        exceptGrassList.Clear();
        exceptGrassList.AddRange(skip ?? []);
        exceptGrassList.AddRange(player.GetCurCloakGrass(needOppoGrass: true));
        if (player.robotAI?.lastEnterGrass is { } last)
            exceptGrassList.Add(last);

        Transform? found = null;
        LFloat least = LFloat.MaxValue;
        foreach (CloakGrass grass in RoomStatic.GetGrasses())
        {
            if (!grass.IsAlive() || !grass.IsRunning || exceptGrassList.Contains(grass.SceneObject.Name))
                continue;
            if (grass.GetComponent<KvTransform>() is not { } place)
            {
                Log.Warning("grass need kvtransform component");
                continue;
            }
            LFloat distance = (place.position - player.transform3D.position).magnitude;
            if (distance >= least)
                continue;
            least = distance;
            found = grass.Transform;
        }
        return found;
    }
}
