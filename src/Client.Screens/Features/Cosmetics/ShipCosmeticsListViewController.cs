namespace Vantro.Orvex.Cosmetics;

/// <summary>Lists what the open tab holds, and tells what the player picks from it.</summary>
public abstract class ShipCosmeticsListViewController<T> : ViewController<T> where T : ShipCosmeticTabs
{
    [Stored] protected SelectableList _selectableList;
    [Stored] TabBarViewController _tabBarViewController;

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        Hear(ref _tabBarViewController.DidChangeSelectedTabEvent, OnTabChanged);
        Fill();
    }

    protected override void AboutToHide() => _selectableList.ClearContents();

    protected abstract void Fill();

    void OnTabChanged(int tab, object? button)
    {
        CanvasContext.SelectedTabIndex = tab;
        Fill();
    }
}
