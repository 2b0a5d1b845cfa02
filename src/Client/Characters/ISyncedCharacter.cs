using Engine;

/// <summary>Hears the name of the state that a character enters.</summary>
public delegate void SyncedCharacterEventOnCurrentStateChanged(string stateName);

/// <summary>Somebody whom all clients know by one number.</summary>
public interface ISyncedCharacter
{
    event SyncedCharacterEventOnCurrentStateChanged? OnCurrentStateChangedEvent;

    Transform cachedTransform { get; }

    /// <summary>That of the scene object.</summary>
    string name { get; }

    int networkID { get; set; }
}
