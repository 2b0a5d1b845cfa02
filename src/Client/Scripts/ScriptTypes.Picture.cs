public static partial class ScriptTypes
{
    // What the player sees and hears of a battle.
    private static Type[] Picture =>
        [
            typeof(GameMainCamera),
            typeof(GameMainCamera.FreeMoveInfo),
            typeof(CameraPositioner.State),
            typeof(CameraPositioner.StateData),
            typeof(CameraPositioner.RangeData),
            typeof(BattleCameraArgs),
            typeof(CameraShakeIntensity),
            typeof(MotionBlurIntensity),
            typeof(BaseFXConfig),
            typeof(FXBindType),
            typeof(AutoDeactive),
            typeof(SoundManager),
            typeof(StateSkillSound),
            typeof(SonantAudioClip),
            typeof(SonantAudioSource),
            typeof(SonantAudioListener),
            typeof(SonantAudioType),
        ];
}
