using Engine;

/// <summary>A camera that plays its own animation between two fades, and is inactive otherwise.</summary>
public class RoomCamera : Component
{
    private ClipPlayer? cameraAnimation;
    private bool isPlaying;

    /// <summary>
    /// Plays an animation, then calls back; at once if there is no animation or fade, or if the battle's result is shown.
    /// </summary>
    public void Play(string animName, Action? callback)
    {
        cameraAnimation ??= SceneObject.GetComponentInChildren<ClipPlayer>(includeInactive: true);
        if (
            cameraAnimation is not { } animation
            || LuaFunctionHelper.FadeInBlackScreen == null
            || LuaFunctionHelper.FadeOutBlackScreen == null
            || RoomStatic.status.isBattleEnded
        )
        {
            callback?.Invoke();
            return;
        }
        AnimationPlayListener listener = animation.SceneObject.GetOrAddComponent<AnimationPlayListener>();
        FadeIn(() =>
        {
            if (IsDestroyed || RoomStatic.status.isBattleEnded) // Since the fade began.
            {
                callback?.Invoke();
                FadeOut();
                return;
            }
            ShowBattle(false);
            RoomStatic.ClearKeys();
            Show(true);
            animation.Play(animName);
            listener.Listen(animName, _ => OnFinish(callback));
            FadeOut();
        });
    }

    public void OnFinish(Action? callback)
    {
        if (RoomStatic.status.isBattleEnded) // A fade would darken the result.
        {
            End(callback);
            return;
        }
        FadeIn(() =>
        {
            End(callback);
            FadeOut();
        });
    }

    protected override void OnCreated() => SceneObject.SetActive(isPlaying);

    /// <summary>The fight goes on when only the film is destroyed.</summary>
    protected override void OnDestroyed()
    {
        if (isPlaying && BaseRoom.current.IsAlive())
            ShowBattle(true);
    }

    private void End(Action? callback)
    {
        ShowBattle(true);
        Show(false);
        callback?.Invoke();
    }

    private void Show(bool isShown)
    {
        isPlaying = isShown;
        SceneObject.SetActive(isShown);
    }

    private void ShowBattle(bool isShown)
    {
        if (!isShown || !RoomStatic.status.isBattleEnded) // A film may end while the winner is shown.
            ShowGround(isShown);
        PlayerController.current?.Lock(!isShown);
        Guard.Tell(LuaFunctionHelper.EnableBattleUIs, isShown);
        GameMainCamera.Instance.SetEnabled(isShown);
    }

    /// <summary>Goes on once the screen is black; at once if the script fails, or the fight would wait for ever.</summary>
    private static void FadeIn(Action goOn)
    {
        bool wentOn = false;
        if (!Guard.TryTell(LuaFunctionHelper.FadeInBlackScreen, fade => fade(GoOnOnce)))
            GoOnOnce();

        void GoOnOnce()
        {
            if (wentOn)
                return;
            wentOn = true;
            goOn();
        }
    }

    private static void FadeOut() =>
        Guard.Tell(LuaFunctionHelper.FadeOutBlackScreen, (Action?)null, static (fade, done) => fade(done));

    /// <summary>Shows or hides what lies on the ground, since it may be close before the film's camera.</summary>
    private void ShowGround(bool isShown)
    {
        foreach (Character character in World.FindAll<Character>(includeInactive: true))
            character.ShowFactionMark(isShown);
        ShowLoot(isShown);
    }

    /// <summary>Shows or hides food and rewards, for all films. Nothing comes back while the winner is shown.</summary>
    internal static void ShowLoot(bool isShown)
    {
        if (isShown && RoomStatic.status.isBattleEnded)
            return;
        BaseRoom.current?.Foods.AreShown = isShown;
        foreach (Reward reward in World.Current.FindAll<Reward>())
            reward.EnableRender(isShown && !reward.isPicked);
    }
}
