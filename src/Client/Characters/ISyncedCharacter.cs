using Engine;

/// <summary>Called with the name of the state that a character enters.</summary>
public delegate void SyncedCharacterEventOnCurrentStateChanged(string stateName);

/// <summary>A character that has the same network id on all clients.</summary>
public interface ISyncedCharacter
{
    event SyncedCharacterEventOnCurrentStateChanged? OnCurrentStateChangedEvent;

    Transform cachedTransform { get; }

    /// <summary>The scene object's name.</summary>
    string name { get; }

    int networkID { get; set; }
}
