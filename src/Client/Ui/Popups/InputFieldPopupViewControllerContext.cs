using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>What the player is asked to type, and who gets it.</summary>
public class InputFieldPopupViewControllerContext : IBackButtonContext
{
    const int _defaultCharacterLimit = 100;

    public string PlaceHolderText = "";
    public TextValidation CharacterValidation;
    public CharacterValidator? OnValidateInput;
    public TextContent ContentType;
    public int CharacterLimit = _defaultCharacterLimit;

    /// <summary>Blanks around the text don't count.</summary>
    public int CharacterMinimum;
    public Action<string>? OnConfirmed;
    public Action? OnClosed;
    public Action<string>? OnInputValueChanged;
    public bool IsMultiLine;
    public TextSuggestionListWidgetContext? TextSuggestionListContext;
    public bool ConfirmOnSuggestionClicked;
    public Action<string, List<int>>? OnSuggestionsConfirmed;

    /// <summary>False wants a text that some suggestion begins with.</summary>
    public bool CanConfirmInvalidText = true;

    LocaleTextContext? _titleLocaleContext;

    public HubEvent OnTitleLocaleUpdatedEvent;

    /// <summary>Stands there as it was written: what <see cref="PlainText"/> puts in would count as letters.</summary>
    public string InputText { get; set => field = PlainText.Written(value); } = "";
    public GenericButtonContext? ButtonContext { get; set; }
    [Joinable("The popup closes behind what its feature does. The back button calls each by Raise.")]
    public Action? OnBackButtonClicked { get; set; }

    public LocaleTextContext? TitleLocaleContext
    {
        get => _titleLocaleContext;
        set
        {
            _titleLocaleContext = value;
            OnTitleLocaleUpdatedEvent.Raise();
        }
    }
}
