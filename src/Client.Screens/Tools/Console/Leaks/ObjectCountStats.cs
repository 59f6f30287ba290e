namespace Vantro.Client.Tools;

/// <summary>How many engine objects there are of each kind. Those of a derived type count under no kind, and what isn't an engine object here stays 0.</summary>
public struct ObjectCountStats
{
    public int AllObjects;
    public int Materials;
    public int Textures;
    public int Meshes;
    public int SceneObjects;
    public int ScriptComponents;
    public int AnimationClips;
    public int AudioClips;
    public int AssetBundle;
    public int AssetBundleRquest;
    public int Animator;
    public int UiRenderers;
    public int UiTransforms;
    public int Shader;
    public int Font;
    public int Sprite;
    public int ParticleSystem;
    public int Camera;
}
