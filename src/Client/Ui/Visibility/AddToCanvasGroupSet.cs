namespace Vantro.Client.UI;

/// <summary>Fades its element while a change of section blurs the screen.</summary>
public class AddToCanvasGroupSet : Behaviour
{
    [Stored] CanvasGroupRuntimeSet _set;

    CanvasGroup? _group;

    protected override void OnCreated() => _set.Add(_group = GetComponent<CanvasGroup>());

    protected override void OnDestroyed() => _set.Remove(_group);
}
