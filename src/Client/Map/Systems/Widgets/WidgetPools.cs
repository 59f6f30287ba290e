namespace Vantro.Client.Core.Systems;

/// <summary>Pools of labels. One that rests is still there, but can't be seen.</summary>
static class WidgetPools
{
    public static ObjectPool<Widget> Create(Widget template, CanvasVariable canvas, int prePoolCount) => new(
        () => EngineObject.Instantiate(template, canvas.Value != null ? canvas.Value.Transform : null), null, Hide, End, prePoolCount);

    static void Hide(Widget widget)
    {
        if (widget == null)
            return;

        var group = widget.GetComponent<CanvasGroup>();
        if (group != null)
            group.Alpha = 0;
    }

    static void End(Widget widget)
    {
        if (widget != null)
            EngineObject.Destroy(widget.SceneObject);
    }
}
