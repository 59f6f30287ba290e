using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// A button that shows the chosen option, and a panel with a list of all options that opens over the screen, below or above the
/// button. The panel begins behind the button, the list beside it.
/// </summary>
public class Dropdown : UiBehaviour, IDataContextProvider
{
    const int None = -1;

    [Stored] bool _disableMainButton;
    [Stored] bool _collapseOnSelect = true;
    [Stored] Direction _openDirection = Direction.Bottom;
    [Stored] BaseListContainer _listContainer;
    [Stored] VisibilityController _visibilityController;
    [Stored] Canvas _dropdownCanvas;
    [Stored] SmartScroller _smartScroller;
    [Stored] RectTransform _viewport;
    [Stored] RectTransform _mask;
    [Stored] RectTransform _content;

    /// <summary>The height of one option.</summary>
    [Stored] float _prefabHeight = 44;
    [Stored] float _maxViewportHeight = 400;
    [Stored] int _listEndPadding;
    [Stored] float _maskOffset = 7;
    [Stored] TextLocalizer _title;
    [Stored] GenericButtonWidget _mainButton;

    IList? _options;
    int _selectedIndex;
    bool _open;

    public enum Direction
    {
        Undefined = -1, Bottom = 0, Top = 1
    }

    /// <summary>The new index and the one before, which may be the same.</summary>
    public HubEvent<int, int> OnSelectedOptionChangeEvent;

    public int SelectedIndex { get => _selectedIndex; set => Select(value); }

    public bool Open
    {
        get => _open;
        set
        {
            _open = value;
            if (value)
                _visibilityController.Show();
            else
                _visibilityController.Hide();
        }
    }

    bool HasChoice => _options is { Count: > 1 };
    GenericButtonContext? SelectedOption => IsOption(_selectedIndex) ? _options[_selectedIndex] as GenericButtonContext : null;

    protected override void OnEnabled()
    {
        Hear(ref _visibilityController.AboutToShowEvent, OnAboutToShow);
        Hear(ref _visibilityController.AboutToHideEvent, OnAboutToHide);
        if (!_open)
            _mainButton.SceneObject.SetActive(true);
        OnClick(_mainButton, OpenList);
    }

    protected override void OnDisabled()
    {
        if (_open)
            Open = false;
    }

    /// <summary>An empty list changes nothing.</summary>
    public void SetOptions(IList dataList, int autoSelectIndex)
    {
        if (dataList is not { Count: > 0 })
            return;

        _options = dataList;
        LayOut(dataList.Count);
        _listContainer.ClearContents();
        _listContainer.ClearAndGenerateContents(this, dataList);
        Select(autoSelectIndex);
        AllowOpening();
    }

    /// <summary>Options whose words are no texts of the game.</summary>
    public void SetPlainOptions(IEnumerable<string> words, int autoSelectIndex) => SetOptions(words.Select(static text => new GenericButtonContext
    {
        OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext(text, "") { OverrideBaseIdentifier = true },
        AppearanceType = ButtonAppearanceType.Secondary
    }).ToList(), autoSelectIndex);

    public void SetTitle(LocaleTextContext? titleContext) => _title.SetContext(titleContext);

    /// <param name="option">An option, or the widget that shows it.</param>
    public bool SelectOption(object option) => SelectOption(IndexOf(option));

    public bool SelectOption(int optionIndex)
    {
        if (!IsOption(optionIndex))
            return false;

        Select(optionIndex);
        return true;
    }

    /// <summary>The place of an option among all. Widgets are no help there: those of a long list show one option after the other.</summary>
    public int IndexOf(object option) => _options?.IndexOf(option is IDataContextReceiver widget ? widget.Context : option) ?? None;

    [MemberNotNullWhen(true, nameof(_options))]
    bool IsOption(int index) => index >= 0 && index < (_options?.Count ?? 0);

    void Select(int index)
    {
        var previous = _selectedIndex;
        _selectedIndex = index;
        ShowSelected();
        OnSelectedOptionChangeEvent.Raise(index, previous);
        if (_collapseOnSelect)
            _visibilityController.Hide();
    }

    /// <summary>With nothing chosen the button says what its template does.</summary>
    void ShowSelected()
    {
        if (SelectedOption is { } option)
            _mainButton.BindDataContext(this, option);
        else
            _mainButton.ReleaseDataContext();
        _mainButton.RefreshAppearance();
    }

    void AllowOpening()
    {
        if (_mainButton.Context is { } context)
            context.Interactable = HasChoice;
        _mainButton.SemaphoreButtonListener.Interactable = HasChoice;
    }

    void OpenList()
    {
        Open = true;
        Hear(ref ScreenManager.ClosingOnBack, CloseOnBack);
    }

    bool CloseOnBack()
    {
        if (!_visibilityController.IsShownOrShowing)
            return false;

        Open = false;
        return true;
    }

    void OnAboutToShow(IVisibilityHandler list, object? context)
    {
        // Without a layer of its own the list counts from the screen's place.
        (_dropdownCanvas.OverrideSorting, _dropdownCanvas.SortingLayer, _dropdownCanvas.SortingOrder) = (true, "", 1);
        if (_disableMainButton)
            _mainButton.SemaphoreButtonListener.Interactable = false;
        _mainButton.SceneObject.SetActive(false);
    }

    void OnAboutToHide(IVisibilityHandler list, object? context)
    {
        _mainButton.SceneObject.SetActive(true);
        AllowOpening();
    }

    void LayOut(int count)
    {
        if (UiTransform == null)
        {
            Debug.LogError("Dropdown:: Dropdown not set up correctly please check for missing references");
            return;
        }

        var height = UiTransform.Size.Y;
        var upwards = _openDirection == Direction.Top;
        var end = Math.Max(0, _listEndPadding - _maskOffset);
        _mask.OffsetMin = _mask.OffsetMin with { Y = upwards ? height : _maskOffset };
        _mask.OffsetMax = _mask.OffsetMax with { Y = upwards ? -_maskOffset : -height };
        (_smartScroller.PaddingTop, _smartScroller.PaddingBottom) = upwards ? (end, 0f) : (0f, end);
        Hold(_viewport, upwards ? 0 : 1);

        // The list is read from its top, wherever it opens.
        Hold(_content, 1);
        _viewport.SetSize(new Vector2(_viewport.Size.X, Math.Min(height + _prefabHeight * count + _listEndPadding, _maxViewportHeight)));
    }

    static void Hold(RectTransform element, float edge)
    {
        element.AnchorMin = element.AnchorMin with { Y = edge };
        element.AnchorMax = element.AnchorMax with { Y = edge };
        element.Pivot = element.Pivot with { Y = edge };
    }
}
