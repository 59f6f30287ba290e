/*
 * Runs the text field beside it with the settings and callbacks of a context, and locks it while a
 * semaphore is active. OnCreated takes the stored semaphore identifiers unless code has set
 * others; OnEnabled reads the semaphore's present state and then listens for changes.
 * SetWidgetData pushes the context into the field. What the player types goes through OnChanged to
 * the context and to InputValueChangedEvent, and the end of writing goes through OnEnded.
 */
using System;
using System.Collections;

namespace Vantro.Client.UI;

/// <summary>Stands beside a text field and runs it for a feature. While its semaphore is up nobody can write.</summary>
public class InputFieldWidget : Widget<InputFieldContext>, IObjectIdentifier
{
    [Stored] int _categoryIdentifier;
    [Stored] int _instanceIdentifier;

    int _currentCategory;
    long _currentIdentifier;
    Action? _identifierUpdated;

    /// <summary>A handler is held once.</summary>
    public HubEvent<string> InputValueChangedEvent;

    /// <summary>Enter was pressed in a field of one line.</summary>
    public EngineEvent<string> Submitted => input.Submitted;

    /// <inheritdoc cref="InputValueChangedEvent"/>
    public event Action IdentifierUpdated
    {
        // Taking the handler out before adding it keeps it single: adding the same one twice
        // leaves one, now last in the row. On an empty list the subtraction does nothing.
        add => _identifierUpdated = _identifierUpdated - value + value;
        remove => _identifierUpdated -= value;
    }

    public int CategoryIdentifier => _currentCategory;
    public long InstanceIdentifier => _currentIdentifier;
    public int CharacterLimit { get => input.Limit; set => input.Limit = value; }
    public string Text => input.Text;

    /// <summary>
    /// Beside gets the property's own storage by reference. All access to the text field goes
    /// through here.
    /// </summary>
    TextField input => Beside(ref field);

    protected override void OnCreated()
    {
        // Identifiers set before creation must survive. Only when both are still 0 do the stored
        // ones count.
        if (_currentCategory == 0 && _currentIdentifier == 0)
            SetSemaphoreIdentifiers(_categoryIdentifier, _instanceIdentifier);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Events raised while the widget was off went unheard, so the state is asked for once
        // before listening.
        FollowSemaphore();
        Hear(ref SemaphoreManager.SemaphoreActivatedEvent, OnActivated);
        Hear(ref SemaphoreManager.SemaphoreTimeoutEvent, OnReleased);
        Hear(ref SemaphoreManager.SemaphoreReleasedEvent, OnReleased);
        Hear(input.Ended, OnEnded);
        Hear(input.Changed, OnChanged);
        input.Validation = TextValidation.None;
        input.Content = m_context?.ContentType ?? TextContent.Plain;
    }

    public void Enable() => SceneObject.SetActive(true);
    public void Disable() => SceneObject.SetActive(false);
    public void Clear() => input.Text = "";

    /// <summary>Takes the keyboard, as if the player had clicked.</summary>
    public void Focus()
    {
        input.Focus();
        if (m_context is { ShouldClearTextOnFocus: true })
            StartRoutine(MoveCaretToEnd());
    }

    /// <summary>Follows one semaphore of a category.</summary>
    public void SetSemaphoreIdentifiers(int category, long customIdentifier)
    {
        (_currentCategory, _currentIdentifier) = (category, customIdentifier);
        // Raised even when the identifiers are the same as before. A widget that is off needs no
        // more, since OnEnabled asks for the semaphore's state.
        _identifierUpdated?.Raise();
        if (IsActiveAndEnabled)
            FollowSemaphore();
    }

    /// <summary>Follows a whole category, or one of its own when it had an identifier before.</summary>
    public void SetSemaphoreIdentifiers(int category) =>
        SetSemaphoreIdentifiers(category, _currentIdentifier == 0 ? 0 : SemaphoreManager.GetIdentifier());

    protected override void SetWidgetData()
    {
        input.Text = m_context.InitialText;
        // A placeholder of another kind than a label keeps what the template gave it.
        if (input.Placeholder is Label placeholder)
            placeholder.Text = m_context.PlaceholderText;
        input.Lines = m_context.IsMultiLine ? TextLines.MultiNewline : TextLines.Single;

        // In this order: a kind of content brings its own validation.
        input.Content = m_context.ContentType;
        // None means no wish of its own here, so the validation that came with the content type
        // stays.
        if (m_context.CharacterValidation != TextValidation.None)
            input.Validation = m_context.CharacterValidation;
        // A refresh can run many times for one context. Removing first keeps the validator from
        // being attached twice.
        input.Validate -= m_context.OnValidateInput;
        input.Validate += m_context.OnValidateInput;
    }

    /// <summary>
    /// The context is still there at this point; afterwards its validator could no longer be
    /// reached to remove it.
    /// </summary>
    protected override void OnAboutToReleaseContext() => input.Validate -= m_context.OnValidateInput;

    void OnChanged(string text)
    {
        m_context?.OnInputFieldValueChanged?.Invoke(text);
        InputValueChangedEvent.Raise(text);
    }

    void OnEnded(string text)
    {
        if (m_context == null)
            return;

        // Only the length counts, so a single space is a text and ends the input. An empty one
        // either brings the focus back or does nothing.
        if (text.Length > 0)
            m_context.OnInputFieldEnd?.Invoke();
        else if (m_context.ShouldRefocusOnEnd)
            Focus();
    }

    IEnumerator MoveCaretToEnd()
    {
        // Lets the focus take effect first, as the selection it makes would undo the caret's
        // place. The length is read after the wait; for "abc" the caret goes to 3, behind the last
        // letter.
        yield return null;
        input.CaretPosition = input.Text.Length;
    }

    void FollowSemaphore() => input.Interactable = !SemaphoreManager.IsActive(_currentCategory, _currentIdentifier);

    void OnActivated(int category, long identifier) => Switch(category, identifier, false);

    void OnReleased(int category, long identifier) => Switch(category, identifier, true);

    /// <summary>
    /// Identifier 0 speaks to the whole category. A field that follows category 3 and identifier 7
    /// reacts to (3, 7) and (3, 0), but not to (3, 8) or (4, 7).
    /// </summary>
    void Switch(int category, long identifier, bool interactable)
    {
        if (category == _currentCategory && (identifier == 0 || identifier == _currentIdentifier) && IsActiveAndEnabled)
            input.Interactable = interactable;
    }
}
