/// <summary>How large an object is once it hangs on another one.</summary>
public enum AttachScaleMode
{
    /// <summary>The object becomes as large as the new parent shows things of scale 1.</summary>
    Identify,

    /// <summary>Keeps the size that the object has in the world.</summary>
    KeepSelfSize,

    /// <summary>Its own scale stays, so the parent's comes on top.</summary>
    KeepSelfScale,
}
