using Engine;

// Settings of effects, camera, map and scenery.
public partial class GameGlobalSettings
{
    /// <summary>Priorities of the effects that change a character's materials: the highest one is applied.</summary>
    [Data]
    public class RendererOperatorPriority
    {
        public int occlusionOperator = 5;

        [Unread]
        public int dissolveOperator = 10;
        public int cloakOperator = 15;
    }

    /// <summary>Settings of the post-processing effects.</summary>
    [Data]
    public class PostEffectOptions
    {
        [Unread]
        public bool enableVignetteGlobal = true;
        public bool enableMotionBlurGlobal = true;
        public bool enableEffectDistortionGlobal = true;
        public bool enableBloomGlobal = true;
        public bool enableGlowGlobal = true;

        public int iterations = 2;
        public int downSample = 4;
        public float bloomOffset = 2f;
        public float bloomTransparency = 0.3f;

        public float contAvgColor = 0.1f;
        public float contrast = 1.1f;
        public float saturation = 1.1f;

        public int blurIterations = 2;
        public int glowSamples = 4;
        public float blurSpreadInner = 2f;
        public float glowAdd = 1.5f;

        public float motionBlurPower = 0.1f;
        public float motionBlurRange = 40f;
        public float motionBlurTime = 0.7f;
        public float motionBlurLum = 0.01f;

        public int effectDistortionSamples = 2;
        public float distortionSpeed = 0.08f;
        public float distortionForce = 0.013f;
        public Texture? distortionNoiseTex;
    }

    /// <summary>The colours that a scene can fade to, its sky and its fog.</summary>
    [Data]
    public class ShaderControllerOptions
    {
        public Color sceneColor = new(0.486f, 0.302f, 0.29f);
        public Color waterColor = new(0.553f, 0.349f, 0.349f);
        public Color plantColor = new(0.545f, 0.153f, 0.153f);
        public Color groundColor = new(0.647f, 0.424f, 0.424f);

        // Seconds.
        public float colorSmoothTime = 1.5f;
        public float skyBoxSmoothTime = 1.5f;

        public float skyBoxSrcRate;
        public float skyBoxDestRate = 1f;
        public Color FogColor = new(0.486f, 0.188f, 0.188f);

        [Unread]
        public FogMode fogMode = FogMode.Linear;

        [Unread]
        public float fogNear;

        [Unread]
        public float fogFar = 300f;
    }

    /// <summary>Character clipping and the victory camera.</summary>
    [Data]
    public class SceneManagementOptions
    {
        [Unread]
        public bool enableCharacterClip = true;

        /// <summary>Characters farther away aren't shown.</summary>
        [Unread]
        public float characterClipDistance = 100f;

        /// <summary>Seconds.</summary>
        public int winCameraMaxTime = 10;
    }

    /// <summary>How a camera should react to a fight, for other rooms.</summary>
    [Data]
    public class CameraOptions
    {
        public CameraStateOptions cameraStateOptions = new();
        public CameraShakeMode globalShakeMode;
        public CameraShakeIntensity globalShakeIntensity;
    }

    /// <summary>Distances to opponents at which a camera's battle state should begin and end, for other rooms.</summary>
    [Data]
    public class CameraStateOptions
    {
        public float detectInterval = 0.5f;
        public float distanceBattleIn = 15f;
        public float distanceBattleOut = 20f;
    }

    /// <summary>The small map and the marks on it.</summary>
    [Data]
    public class MiniMapOptions
    {
        [Unread]
        public SceneObject? camera;
        public SceneObject? characterMark;
        public Color selfColor = Color.White;
        public Color friendColor = Color.Green;
        public Color opponentColor = Color.Red;
    }

    /// <summary>Shadows laid flat on the ground.</summary>
    [Data]
    public class PlannerShadowOptions
    {
        public Color shadowColor = new(0f, 0f, 0f, 0.6f);
        public float shadowFalloff = 0.25f;
    }

    /// <summary>Reflections on the ground.</summary>
    [Data]
    public class PlanerReflectionOptions
    {
        public float validDistanceToMainCamera = 200f;
    }
}
