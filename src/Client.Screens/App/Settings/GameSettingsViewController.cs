using System.Numerics;

namespace Vantro.Orvex.GameSettings;

/// <summary>Shows one container of the settings at a time; the way back leads up the tree before it leaves the screen.</summary>
public class GameSettingsViewController : ViewController<SettingsContext>
{
    [Stored] TextLocalizer _title;
    [Stored] OptionTabPanelWidget _optionTabPanel;
    [Stored] BackButtonViewController _backButtonViewController;

    (Vector2 Size, FullScreenMode Mode) _window;

    protected override void OnCreated()
    {
        _optionTabPanel.OnCategorySelected = OnCategorySelected;
        _backButtonViewController.OnBackButtonClicked += OnBackButtonClicked;
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _optionTabPanel.OnCategorySelected = null;
        _optionTabPanel.ReleaseDataContext();
    }

    /// <summary>The window takes its new form a moment after the player has chosen it, or when its edge is pulled.</summary>
    protected override void OnUpdate()
    {
        var window = (Screen.Size, Display.Mode);
        if (window == _window)
            return;
        _window = window;
        canvasController.RefreshAppearance();
    }

    protected override void OnDidBindCanvasContext() => OnCategorySelected(m_context.StartOption ?? m_context.RootOption);

    void OnCategorySelected(ContainerOptionContext container)
    {
        _title.SetContext(container.TitleContext);
        m_context.SelectedOption = container;
        _optionTabPanel.Present(null, container.Children);
        _optionTabPanel.ResetFocus();
    }

    bool OnBackButtonClicked()
    {
        if (Popups.IsDropdownDrawerShowing())
        {
            Popups.HideDropdownDrawer();
            return false;
        }

        if (m_context?.SelectedOption.Parent is not { } parent)
            return true;

        OnCategorySelected(parent);
        return false;
    }
}
