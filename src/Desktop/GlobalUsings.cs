// Where libraries have types of the same names, these names mean the engine's.
global using Camera = Engine.Camera;
global using Color = Engine.Color;
global using Material = Engine.Material;
global using Mesh = Engine.Mesh;
global using Shader = Engine.Shader;
global using Texture = Engine.Texture;
global using TextureFilter = Engine.TextureFilter;
global using TextureWrap = Engine.TextureWrap;
