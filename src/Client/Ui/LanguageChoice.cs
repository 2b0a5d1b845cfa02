using Engine;

/// <summary>Lets the player choose the language of the game's texts.</summary>
public class LanguageChoice : Component
{
    /// <summary>The name of each object is its language, as in "en-US"; one of them is on.</summary>
    public Toggle[] languages = [];

    protected override void OnStart()
    {
        foreach (Toggle language in languages)
        {
            language.Value = language.SceneObject.Name == GameConfig.language;
            language.Changed = static toggle =>
            {
                if (toggle.Value)
                    GameSettings.SetLanguage(toggle.SceneObject.Name);
            };
        }
    }
}
