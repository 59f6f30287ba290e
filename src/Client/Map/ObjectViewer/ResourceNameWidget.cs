/*
 * Shows a resource's short name by putting the LocaId of its spec into the key
 * resource_name_short_{0} at each binding.
 */
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A resource by its short name.</summary>
public class ResourceNameWidget : Widget<ResourceData>
{
    [Stored] TextLocalizer _name;

    protected override void OnDidBindContext() =>
        _name.SetContext(new LocaleTextContext("resource_name_short_{0}", "materials") { IdentifierParameters = [m_context.Spec.IdRefs.LocaId] });
}
