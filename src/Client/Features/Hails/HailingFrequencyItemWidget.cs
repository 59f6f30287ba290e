/*
 * Turns one greeting into a list entry: binding fills picture, name and button from the context,
 * and a click hands the greeting back through OnChosen.
 */
using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HailingFrequencies;

public sealed record HailingFrequencyItemContext(Cosmetic HailingFrequencyCosmetic, bool IsOwned, Action<Cosmetic> OnChosen);

/// <summary>A greeting to choose.</summary>
public class HailingFrequencyItemWidget : Widget<HailingFrequencyItemContext>
{
    [Stored] ImageSelector _imageSelector = null!;
    [Stored] TextLocalizer _name = null!;
    [Stored] Button _button = null!;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        _imageSelector.SetIdentifierParams(Context.HailingFrequencyCosmetic.IdRefs.ArtId);
        _name.SetIdentifierParams(Context.HailingFrequencyCosmetic.IdRefs.LocaId);
        // A greeting that isn't owned stays in the list, but its button can't be pressed.
        _button.Interactable = Context.IsOwned;
        // Removed again on release; otherwise a widget that is bound twice would report one click
        // twice.
        _button.Clicked.Add(OnClick);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        if (_button != null)
            _button.Clicked.Remove(OnClick);
    }

    void OnClick() => Context.OnChosen(Context.HailingFrequencyCosmetic);
}
