using System.Numerics;

/// <summary>An entry of a mission's log, as high as its words need.</summary>
public class MissionDialogueListItemWidget : Widget<MissionDialogueContext>
{
    static readonly int Side = NameHash.Of("DialogueSide");
    static readonly int IsPlayer = NameHash.Of("IsPlayer");

    [Stored] TextLocalizer _title;
    [Stored] TextLocalizer _body;
    [Stored] Animator _animator;
    [Stored] Label _bodyText;
    [Stored] RectTransform _rectTransform;

    /// <summary>The height of one line, which the default size has room for.</summary>
    [Stored] float _textHeightLimit = 50;
    [Stored] float _textAdditionalPadding = 95;
    [Stored] float _defaultSize = 115;

    protected override void OnDidBindContext()
    {
        _title.SceneObject.SetActive(m_context.TitleContext != null);
        _title.SetContext(m_context.TitleContext);
        _body.SetContext(m_context.BodyTextContext);
        _animator.SetIntegerSafe(Side, (int)m_context.DialogueSide);
        _animator.SetBoolSafe(IsPlayer, m_context.IsPlayer);
    }

    protected override void SetWidgetData()
    {
        var height = _bodyText.PreferredSize(_bodyText.UiTransform!.Size.X).Y - _textHeightLimit + _defaultSize + _textAdditionalPadding;
        _rectTransform.SizeDelta = new Vector2(_rectTransform.SizeDelta.X, height);
    }

    /// <summary>In a window of another width the words take more lines, or fewer.</summary>
    protected override void OnRectChanged()
    {
        if (m_context != null)
            RefreshAppearance();
    }
}
