public static partial class ScriptTypes
{
    // Cameras, effects and sounds.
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
            typeof(QualityManager),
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
