using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>Stands for the game's own, which the checks of content know by its name.</summary>
internal sealed class VisibilityController : Behaviour
{
    [Stored] private bool _closesFirst;

    public bool ClosesFirst => _closesFirst;

    public void Hide() => Enabled = false;
}
