namespace Vantro.Client.Tools;

/// <summary>Keeps a control looking as if the player did something with it, so that all its states can be seen side by side.</summary>
public sealed class ShownState : Behaviour
{
    [Stored] private SelectableState state;

    public SelectableState State { get => state; set => state = value; }

    protected override void OnStarted() => GetComponents<ISelectableLook>().ForEach(look => look.Show(state, instant: true));
}
