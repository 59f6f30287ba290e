using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures;

/// <summary>Opens chests one after the other, or all that are left at once.</summary>
public class RewardContainerViewController : ViewController<IRewardContainer>
{
    const int CinematicCategory = (int)GameEvents.SHOP_CINEMATIC_READY;

    [Stored] BundleDataLocaleSettings _localeSettings;
    [Stored] BaseListContainer _itemList;
    [Stored] GenericButtonWidget _collectAllButton;
    [Stored] GenericButtonWidget _collectNextButton;

    public bool HasMoreRewards() => CanvasContext?.AllItemsList is { Count: > 0 };

    public void OnNextOrContinueButtonClick()
    {
        if (HasMoreRewards())
            DoOpenNext(false);
        else
            DoContinue();
    }

    public void CollectAllButtonClick() => DoOpenNext(true);

    public void DoOpenNext(bool flatten)
    {
        List<InventoryItem>? opened = null;
        if (flatten)
            CanvasContext.FlattenList();
        else
            CanvasContext.PopList(ref opened);
        if (CanvasContext.CurrentItemsListSorted != null)
            PopulateRewardsList();
    }

    public void DoContinue() => SectionManager.GoBack();

    protected override void AboutToShow()
    {
        Follow(_collectAllButton, CollectAllButtonClick);
        Follow(_collectNextButton, OnNextOrContinueButtonClick);
        PopulateRewardsList();
    }

    void PopulateRewardsList()
    {
        _itemList.ClearAndGenerateContents(null, CanvasContext.CurrentItemsListSorted);

        var left = CanvasContext.AllItemsList.Count;
        _collectAllButton.SceneObject.SetActive(left > 1);
        if (left > 1)
        {
            var openAll = new GenericButtonContext(_localeSettings.SummaryOpenAllButtonContext);
            openAll.MainTextContext?.TextParameters = [left];
            Show(_collectAllButton, openAll);
        }
        else
        {
            _collectAllButton.ReleaseDataContext();
        }

        Show(_collectNextButton, left > 0 ? _localeSettings.SummaryOpenNextButtonContext : _localeSettings.SummaryDoneButtonContext);
    }

    /// <summary>Busy while a chest opens.</summary>
    void Follow(GenericButtonWidget button, System.Action onClick)
    {
        OnClick(button, onClick);
        button.SemaphoreButtonListener.SetSemaphoreIdentifiers(CinematicCategory);
    }

    static void Show(GenericButtonWidget button, GenericButtonContext context)
    {
        button.BindDataContext(null, context);
        button.RefreshAppearance();
    }
}
