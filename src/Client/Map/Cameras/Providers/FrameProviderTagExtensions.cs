namespace Vantro.Client.CameraController;

public static class FrameProviderTagExtensions
{
    /// <summary>The first view of the object that bears the tag.</summary>
    public static T? GetFrameProviderWithTag<T>(this SceneObject? sceneObject, FrameProviderTag tag) where T : FrameProvider =>
        sceneObject == null ? null : sceneObject.GetComponents<T>().Find(provider => provider.CompareTag(tag));

    /// <inheritdoc cref="GetFrameProviderWithTag{T}(SceneObject, FrameProviderTag)"/>
    public static T? GetFrameProviderWithTag<T>(this Component? component, FrameProviderTag tag) where T : FrameProvider =>
        component == null ? null : component.SceneObject.GetFrameProviderWithTag<T>(tag);
}
