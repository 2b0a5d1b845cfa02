using Engine;

/// <summary>Gives an AI template the animations of a player's career, so that one template does for all.</summary>
public class PlayerAnimationLoader : Component
{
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

    /// <summary>Adds the clips to the player on the same object. The callback may come later.</summary>
    public virtual void Load(int careerID, Action loaded)
    {
        string source = GetAnimationPrefab(careerID);
        if (source != "" && GetComponent<ClipPlayer>() is { } target)
        {
            ClipPlayer? animations = World.Assets.Find<SceneObject>(source)?.GetComponent<ClipPlayer>();
            foreach (ClipState state in animations?.States ?? [])
            {
                if (state.Name != "Default" && state.Clip.IsAlive())
                    target.AddClip(state.Clip, state.Name);
            }
        }
        loaded();
    }
}
