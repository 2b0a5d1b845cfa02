/*
 * Finds the object whose distance Evaluate then compares. GetTarget gathers the characters of the
 * wanted targetType in the shared list characterTargets, and FindCharacterTarget picks one of them
 * by checkMode; food bypasses the list and has its own search. Closest and Farthest ignore the
 * wanted distance here and leave it to Evaluate, while Any and All apply Compare as they search. A
 * null result makes Evaluate return false. The searches expect characer to be set, which Evaluate
 * checks beforehand.
 */
using Lockstep.Math;

public partial class DistanceToTargetTrigger
{
    // Refilled by each search.
    private readonly List<FightableCharacter> characterTargets = [];

    protected virtual GameplayObject? GetTarget(Vantrels machine)
    {
        characterTargets.Clear();
        switch (targetType)
        {
            case TargetType.Opponent:
                GetOpponents(characterTargets, onlyMonster: false);
                break;
            case TargetType.Monster:
                GetOpponents(characterTargets, onlyMonster: true);
                break;
            case TargetType.Friend:
                FactionManager.Instance.GetLFriends(characer, characterTargets);
                break;
            case TargetType.RealPlayer:
                GetRealPlayerTargets(characterTargets);
                break;
            case TargetType.Food:
                return FindFoodTarget(machine);
            // MoveLineEndPoint ends up here. BornPos doesn't, because Evaluate compares that place
            // without a search.
            default:
                return null;
        }
        return FindCharacterTarget(machine);
    }

    protected virtual void GetOpponents(List<FightableCharacter> characters, bool onlyMonster) =>
        FactionManager.Instance.GetLOpponents(characer, characters, onlyGetMonster: onlyMonster);

    protected virtual void GetRealPlayerTargets(List<FightableCharacter> characters)
    {
        foreach (Player other in RoomStatic.GetRealPlayers())
        {
            // Leaves out the looking character itself, which at distance 0 would otherwise win a
            // Closest search.
            if (other.IsValid() && other.networkID != characer!.networkID)
                characters.Add(other);
        }
    }

    protected virtual FightableCharacter? FindCharacterTarget(Vantrels machine)
    {
        LVector3 place = characer!.transform3D.position;
        return checkMode switch
        {
            CheckMode.Closest => Targeting.FindCharacter(characterTargets, place),
            CheckMode.Farthest => Targeting.FindCharacter(characterTargets, place, null, CharacterFindMode.Farthest),
            _ => FindLastSuitable(),
        };
    }

    protected virtual Food? FindFoodTarget(Vantrels machine) =>
        checkMode switch
        {
            CheckMode.Closest => RobotAIUtils.FindFood(
                characer as Player,
                EFoodType.None,
                null,
                CharacterFindMode.Closest
            ),
            CheckMode.Farthest => RobotAIUtils.FindFood(
                characer as Player,
                findFoodType,
                null,
                CharacterFindMode.Farthest
            ),
            _ => FindSuitableFood(),
        };

    /// <summary>
    /// Serves Any and All. With LessThan 5 and candidates at 3, 7 and 4, Any returns the one at 4,
    /// while All returns null on reaching 7. An empty list gives null in both modes.
    /// </summary>
    private FightableCharacter? FindLastSuitable()
    {
        FightableCharacter? found = null;
        foreach (FightableCharacter candidate in characterTargets)
        {
            if (Compare(candidate.transform3D.position))
                found = candidate;
            else if (checkMode == CheckMode.All)
                return null;
        }
        return found;
    }

    private Food? FindSuitableFood()
    {
        Food? found = null;
        foreach (Food candidate in RoomStatic.GetFoods(findFoodType))
        {
            // Skipped foods don't count as unsuitable, so they can't make All give up.
            if (candidate.isAITarget || !candidate.IsValid())
                continue;
            if (Compare(candidate.transform3D.position))
                found = candidate;
            else if (checkMode == CheckMode.All)
                return null;
            // All has to go on after a match, because a later food may still fail the comparison.
            if (found != null && checkMode == CheckMode.Any)
                break;
        }
        return found;
    }
}
