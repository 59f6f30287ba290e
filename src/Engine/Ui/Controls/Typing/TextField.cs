/*
 * Holds a text field's settings, text and focus, and reacts to pointer and selection events. The
 * TextEdit is the working copy with caret and selection; Take alone carries it over into the
 * stored text, shows it and raises Changed. Focus remembers the text for a later cancel, and
 * Unfocus drops selection and composition, then raises Ended. Setters and pointer handlers change
 * the state first and call ShowText afterwards.
 */
using System;
using System.Numerics;
using System.Text;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>A text that the player types. It takes the keyboard when it is clicked, and lets go of it with the enter key, escape or a click elsewhere.</summary>
public partial class TextField : Selectable, IPointerClickHandler, IInitializeDragHandler, IBeginDragHandler, IDragHandler,
    IUpdateSelectedHandler, ISubmitHandler
{
    /// <summary>
    /// Seconds that the caret stays on, and then off.
    /// </summary>
    private const double BlinkTime = 0.53;

    /// <summary>Shows the text. Put it into a mask, so that long texts can move.</summary>
    [Stored] private Label? label;

    /// <summary>Shown while there is no text.</summary>
    [Stored(Optional = true)] private Graphic? placeholder;
    [Stored] private string text = "";
    [Stored] private TextContent content;
    [Stored] private TextValidation validation;
    [Stored] private TextLines lines;

    /// <summary>Most characters; 0 for any number.</summary>
    [Stored] private int limit;
    /// <summary>
    /// Stops typing, pasting, cutting and deleting, but not focus, selection, copying or setting
    /// Text by code.
    /// </summary>
    [Stored] private bool readOnly;
    [Stored] private bool selectAllOnFocus;
    [Stored] private bool restoreOnCancel = true;
    [Stored] private Color caretColor = Color.White;
    [Stored] private Color selectionColor = new(0.18f, 0.66f, 1, 0.45f);
    [Stored] private float caretWidth = 2;
    [Stored] private EngineEvent<string> changed = new();
    [Stored] private EngineEvent<string> ended = new();
    [Stored] private EngineEvent<string> submitted = new();
    private readonly TextEdit edit = new();
    /// <summary>
    /// Kept as one delegate, since passing the method itself would create a new one with each
    /// insertion.
    /// </summary>
    private readonly CharacterValidator allow;
    private TextCursor? cursor;
    /// <summary>
    /// The text as it was on taking focus, what the label displays, and the input not yet
    /// committed, which is in the second but never in the text.
    /// </summary>
    private string before = "", shown = "", composing = "";
    /// <summary>
    /// Where the label sits unscrolled; KeepInView counts its shift from here.
    /// </summary>
    private Vector2 labelHome;
    private double blinkStart;
    /// <summary>
    /// What the cursor's marks were last built from.
    /// </summary>
    private (int Caret, int Anchor, int Layout) marked;

    public TextField() => allow = Allow;

    /// <summary>Raised with each change of the text, also by code.</summary>
    public EngineEvent<string> Changed => changed;

    /// <summary>Raised when the field lets go of the keyboard.</summary>
    public EngineEvent<string> Ended => ended;

    /// <summary>Raised before <see cref="Ended"/> when the enter key did it.</summary>
    public EngineEvent<string> Submitted => submitted;

    /// <summary>Asked for each character after <see cref="Validation"/>.</summary>
    public event CharacterValidator? Validate;

    /// <summary>Hears of a key before the field does, and answers whether it took it.</summary>
    public event Func<Key, bool>? TakeKey;

    /// <summary>
    /// Null becomes an empty text. The limit applies, but the character rules do not: those are
    /// asked only for what is typed or pasted.
    /// </summary>
    public string Text { get => text; set => Set(value ?? "", tell: true); }

    public Label? Label { get => label; set => label = value; }

    public Graphic? Placeholder { get => placeholder; set => placeholder = value; }

    /// <summary>
    /// Also replaces Validation, except for Custom. OnEnabled runs this setter again, so a
    /// Validation chosen by hand lasts only with Custom.
    /// </summary>
    public TextContent Content
    {
        get => content;
        set
        {
            content = value;
            validation = value switch
            {
                TextContent.Integer => TextValidation.Integer,
                TextContent.Decimal => TextValidation.Decimal,
                TextContent.Alphanumeric => TextValidation.Alphanumeric,
                TextContent.Name => TextValidation.Name,
                TextContent.Email => TextValidation.Email,
                TextContent.Pin => TextValidation.Digit,
                TextContent.Custom => validation,
                _ => TextValidation.None,
            };
            ShowText();
        }
    }

    public TextValidation Validation { get => validation; set => validation = value; }

    public TextLines Lines
    {
        get => lines;
        set
        {
            lines = value;
            ShowText();
        }
    }

    /// <summary>
    /// Does not shorten the present text; it counts from the next insertion or assignment on.
    /// </summary>
    public int Limit { get => limit; set => limit = value; }

    public bool IsFocused { get; private set; }

    /// <summary>
    /// Counts UTF-16 units. Setting it drops the selection and clamps to the text.
    /// </summary>
    public int CaretPosition
    {
        get => edit.Caret;
        set
        {
            edit.MoveTo(value, select: false);
            ShowText();
        }
    }

    protected override bool AlwaysShowsSelection => true;

    /// <summary>A number is replaced, not continued.</summary>
    private bool SelectsAllOnFocus => selectAllOnFocus || content is TextContent.Integer or TextContent.Decimal;

    private bool IsHidden => content is TextContent.Password or TextContent.Pin;

    /// <summary>
    /// Called by TextEdit.Insert for each character, with the text and caret as the characters
    /// before it left them. A rune of value 0 means refused.
    /// </summary>
    private Rune Allow(string now, int position, Rune character)
    {
        // What is pasted keeps its words apart.
        if (character.Value == '\t' || character.Value == '\n' && lines == TextLines.Single)
        {
            character = new Rune(' ');
        }

        // A newline gets this far only in a field of several lines.
        if (Rune.IsControl(character) && character.Value != '\n')
        {
            return default;
        }

        var accepted = CharacterRules.Apply(validation, now, position, character);
        if (accepted.Value != 0 && Validate is not null)
        {
            // Each handler gets what the one before it returned, and none is asked after a
            // refusal. Invoking the event directly would keep only the last handler's answer.
            foreach (var rule in Delegate.EnumerateInvocationList(Validate))
            {
                accepted = accepted.Value == 0 ? accepted : rule(now, position, accepted);
            }
        }

        return accepted;
    }

    public void SetQuietly(string to) => Set(to, tell: false);

    public void SelectAll()
    {
        edit.Select(0, text.Length);
        ShowText();
    }

    /// <summary>Takes the keyboard, as if it had been clicked.</summary>
    public void Focus()
    {
        // Doing nothing when already focused keeps the remembered text from being overwritten
        // midway through the input.
        if (!IsFocused && IsActiveAndEnabled && IsInteractable())
        {
            (IsFocused, before) = (true, text);
            Select();
            edit.Select(SelectsAllOnFocus ? 0 : text.Length, text.Length);
            ShowText();
        }
    }

    /// <summary>Lets go of the keyboard.</summary>
    public void Unfocus()
    {
        if (!IsFocused)
        {
            return;
        }

        (IsFocused, composing) = (false, "");
        // The focus flag is already cleared, so a handler that leads back into Unfocus returns at
        // once and Ended is raised only once.
        TextInput.End();
        edit.MoveTo(edit.Caret, select: false);
        ShowText();
        ended.Invoke(text);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != MouseButton.Left || !IsInteractable())
        {
            return;
        }

        // Read before Focus changes it. The press that gives focus must not undo the selection of
        // the whole text; the next press places the caret.
        var wasFocused = IsFocused;
        Focus();
        if (wasFocused || !SelectsAllOnFocus)
        {
            PlaceCaret(e, select: Keyboard.Shift);
        }
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == MouseButton.Left)
        {
            Focus();
            if (e.ClickCount == 2)
            {
                // The caret stands where the second press put it, so this picks the word under the
                // pointer.
                edit.SelectWord(edit.Caret);
            }
            else if (e.ClickCount > 2)
            {
                edit.Select(0, text.Length);
            }

            ShowText();
        }
    }

    public void OnInitializeDrag(PointerEvent e) => e.UseDragThreshold = true;

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e)
    {
        if (IsFocused)
        {
            // The anchor stays put, so the selection stretches from it to the pointer.
            PlaceCaret(e, select: true);
        }
    }

    public void OnSubmit(UiEvent e) => Focus();

    public override void OnDeselect(UiEvent e)
    {
        base.OnDeselect(e);
        Unfocus();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // The stored text can arrive without passing through Set, so the working copy is filled
        // here.
        edit.Set(text);
        if (label != null)
        {
            // Must be read before the Content setter below shows the text, as KeepInView may then
            // write the label's position from it. Unfocus has already undone any scrolling when
            // the field is enabled again.
            labelHome = label!.UiTransform!.AnchoredPosition;
            // Typed markup must appear as it is, or indexes in layout and text would drift apart.
            label.RichText = false;
        }

        Content = content;
    }

    protected override void OnDisabled()
    {
        Unfocus();
        base.OnDisabled();
    }

    protected override void OnLateUpdate()
    {
        if (IsFocused)
        {
            ShowCursor();
        }
    }

    private void Set(string to, bool tell)
    {
        if (limit > 0 && to.Length > limit)
        {
            // Half an emoji is no character.
            to = to[..(char.IsHighSurrogate(to[limit - 1]) ? limit - 1 : limit)];
        }

        edit.Set(to);
        Take(tell);
    }

    /// <summary>Makes the edited text the field's own.</summary>
    private void Take(bool tell)
    {
        // Compared before the copy. Listeners are told last, so they find the new text in place
        // and shown, and hear nothing when it is the same.
        var isNew = text != edit.Text;
        text = edit.Text;
        ShowText();
        if (isNew && tell)
        {
            changed.Invoke(text);
        }
    }

    private void PlaceCaret(PointerEvent e, bool select)
    {
        if (label != null)
        {
            edit.MoveTo(label!.Layout.CaretIndexAt(label.ToLayout(e.Position)), select);
            ShowText();
        }
    }
}
