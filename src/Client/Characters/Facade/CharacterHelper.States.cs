using Engine;

// What characters do, and how they look while they do it.
public static partial class CharacterHelper
{
    public static void ChangeStateByNameByCharacter(SceneObject? character, string stateName) =>
        character.OrNone()?.GetComponent<Vantrels>()?.ChangeActiveStateByName(stateName, null);

    /// <param name="onStateFinished">
    /// Called once, when the state next finishes. If another state interrupts it, that may be after a later entry.
    /// </param>
    public static void ChangeStateByNameByCharacter(SceneObject? character, string stateName, Action? onStateFinished)
    {
        if (
            character.OrNone()?.GetComponentInChildren<Character>(includeInactive: true) is not { } actor
            || actor.GetStateByName(stateName) is not GameObjectBaseState state
        )
            return;
        Remembered<Character> asked = actor;
        state.onStateFinished += OnFinished;
        actor.ChangeActiveState(state);

        void OnFinished()
        {
            state.onStateFinished -= OnFinished;
            // A pooled character may have returned to its pool before the state finished.
            if (asked.OrNone() != null)
                onStateFinished?.Invoke();
        }
    }

    public static void ChangeStateByName(string name, string stateName) =>
        ChangeStateByNameByCharacter(RoomStatic.GetCharacter(name)?.SceneObject, stateName);

    public static void ChangePlayerStateByID(int playerID, string stateName) =>
        RoomStatic.GetPlayer(playerID)?.ChangeStateByName(stateName);

    /// <summary>If the state is unknown, a character loses its initial state, but any other object keeps it.</summary>
    public static void SetInitialStateNameByCharacter(SceneObject? character, string stateName)
    {
        if (character.OrNone()?.GetComponent<Character>() is { } actor)
            actor.SetInitialStateName(stateName, forceToInitialState: false);
        else if (
            character.OrNone()?.GetComponent<Vantrels>() is { } machine
            && machine.GetStateByName(stateName) is { } state
        )
            machine.initialState = state;
    }

    public static void SetInitialStateName(string name, string stateName) =>
        SetInitialStateNameByCharacter(RoomStatic.GetCharacter(name)?.SceneObject, stateName);

    /// <inheritdoc cref="CharacterStatesManager.LoadStatesSetConfig"/>
    public static void LoadStatesSetConfig(string configName, Action? callback) =>
        CharacterStatesManager.LoadStatesSetConfig(configName, callback);

    public static void ChangeFaceAnimIndexByCharacter(
        SceneObject? character,
        int animIndex,
        bool playDefaultOnAnimEnd
    ) => FindFace(character)?.Play(animIndex, playDefaultOnAnimEnd);

    public static void SetDefaultFaceAnimIndexByCharacter(SceneObject? character, int animIndex) =>
        FindFace(character)?.defaultAnimIndex = animIndex;

    public static void SetMouthAnimSpeed(SceneObject? character, float speed) =>
        FindFace(character)?.SetMouthAnimSpeed(speed);

    /// <summary>Does nothing, but scripts call it: there are no dynamic bones.</summary>
    public static void ResetCharacterDynamicBones(SceneObject? character) { }

    private static FaceController? FindFace(SceneObject? character) =>
        character.OrNone()?.GetComponent<Character>()?.faceController.OrNone();
}
