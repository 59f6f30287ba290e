using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Officers;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Drevaner;

/// <summary>A patron who isn't here. One who hasn't joined says what he is waiting for.</summary>
public class DrevanerTileWidget : Widget<InventoryItem>
{
    static readonly int s_isLocked = NameHash.Of("IsLocked");

    [Stored] ImageSelector _picture = null!;
    [Stored] TextLocalizer _name = null!;
    [Stored] TextLocalizer _line = null!;
    [Stored] TextLocalizer _joins = null!;
    [Stored] GenericButtonWidget _about = null!;
    [Stored] Animator _animator = null!;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        var officer = m_context.Officer;
        var isLocked = officer.State == OfficerState.Locked;
        _picture.OverrideBaseIdentifier(isLocked ? "people/card_{0}_grey" : "people/card_{0}");
        _picture.SetIdentifierParams(officer.Spec.IdRefs.ArtId);
        _name.SetIdentifierParams(officer.Spec.IdRefs.LocaId);
        _line.SetIdentifierParams(officer.Spec.IdRefs.LocaId);
        _joins.SetIdentifierParams(officer.Id);
        _animator.SetBoolSafe(s_isLocked, isLocked);
        _about.SubscribeToOnClick(ShowDetails);
    }

    protected override void OnAboutToReleaseContext()
    {
        _about.UnsubscribeFromOnClick(ShowDetails);
        base.OnAboutToReleaseContext();
    }

    void ShowDetails() => (m_provider as IOfficerTileOwner)?.ShowOfficerDetailPopup(m_context.Officer);
}
