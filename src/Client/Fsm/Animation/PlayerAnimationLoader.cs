using Engine;
using KvPackSystem;

/// <summary>
/// Loads the clips of a player's career into an AI template, so that all careers can share the template.
/// </summary>
public class PlayerAnimationLoader : Component
{
    /// <summary>Where the clips of one career are.</summary>
    [Data]
    public class AnimationInfo
    {
        public int careerID;

        /// <summary>The template whose <see cref="ClipPlayer"/> has the clips.</summary>
        public string animPrefab = "";
    }

    public AnimationInfo[] animationInfos = [];

    /// <summary>Empty for a career without an entry.</summary>
    public string GetAnimationPrefab(int careerID) =>
        Array.Find(animationInfos, info => info.careerID == careerID)?.animPrefab ?? "";

    /// <summary>Adds the clips to the player on the same object.</summary>
    public virtual void Load(int careerID, Action loaded) => Load(careerID, GetComponent<ClipPlayer>(), loaded);

    /// <summary>
    /// Adds the clips whose names are still free. The simulation waits until they are loaded; the callback runs in any
    /// case.
    /// </summary>
    public void Load(int careerID, ClipPlayer? destAnm, Action loaded)
    {
        string source = GetAnimationPrefab(careerID);
        if (source == "" || !destAnm.IsAlive())
        {
            loaded();
            return;
        }
        ResourceManager.Instance.LoadAnimation(
            source,
            animations =>
            {
                if (destAnm.IsAlive())
                    AddClips(animations.OrNone()?.GetComponent<ClipPlayer>()?.States ?? [], destAnm);
                loaded();
            }
        );
    }

    private static void AddClips(ClipState[] states, ClipPlayer target)
    {
        foreach (ClipState state in states)
        {
            if (state.Name != "Default" && state.Clip.IsAlive())
                target.AddClip(state.Clip, state.Name);
        }
    }
}
