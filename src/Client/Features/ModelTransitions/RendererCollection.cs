namespace Vantro.Client.Effects;

/// <summary>One level of a model: its object, and what can be seen of it.</summary>
public record struct RendererCollection(SceneObject Object, Renderer[] Renderers);
