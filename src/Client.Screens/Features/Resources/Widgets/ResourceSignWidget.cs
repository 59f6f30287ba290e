namespace Vantro.Client.UI;

/// <summary>A resource, with its short name where there is room.</summary>
public class ResourceSignWidget : SignWidget<ResourceData>
{
    [Stored(Optional = true)] TextLocalizer? _name;

    protected override string Sign => $"resource_{m_context.Spec.IdRefs.ArtId}";

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (_name != null)
            _name.SetContext(new LocaleTextContext("resource_name_short_{0}", "materials") { IdentifierParameters = [m_context.Spec.IdRefs.LocaId] });
    }
}
