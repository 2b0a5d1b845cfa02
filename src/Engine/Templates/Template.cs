using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>Reads templates from text. Those of the packs are found with <see cref="Assets.Find{T}"/>.</summary>
public static class Template
{
    /// <exception cref="DataException">Something in it is wrong; nothing of it stays.</exception>
    public static SceneObject Read(World world, string json, string name = "Template")
    {
        try
        {
            using JsonDocument document = DataReader.Parse(Encoding.UTF8.GetBytes(json));
            return TemplateReader.ReadTemplate(world, document.RootElement, name);
        }
        catch (DataException exception)
        {
            exception.SetFile(name);
            throw;
        }
    }
}
