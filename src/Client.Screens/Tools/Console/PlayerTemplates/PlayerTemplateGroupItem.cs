using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>A row of a list: one thing out of all that there are, and its level.</summary>
public class PlayerTemplateGroupItem : Behaviour
{
    [Stored] string _labelFormat = "#{0}";
    [Stored] Label _label;
    [Stored] protected Dropdown _list;
    [Stored] TextField _level;
    [Stored] Button _removeButton;

    int _id;
    int _maxLevel = PlayerTemplateController.HighestLevel;
    Action<int>? _onRemoved;
    Action<int>? _onValueChanged;

    public int SelectionId => _list.SelectedIndex;
    public int Level { get; private set; }

    /// <summary>Before each use: what there is to choose from may have changed.</summary>
    public void Setup(IReadOnlyList<string> names) => _list.SetPlainOptions(names, 0);

    /// <summary>A row is used again and again, and tells only its list of today.</summary>
    public virtual void ResetData(int id, Action<int> onRemoved, Action<int> onValueChanged)
    {
        SetId(id);
        SetLevel(1);
        _list.SelectedIndex = 0;
        (_onRemoved, _onValueChanged) = (onRemoved, onValueChanged);
        _list.OnSelectedOptionChangeEvent += OnSelected;
        _level.Ended.Add(OnLevelTyped);
        _removeButton.Clicked.Add(OnRemove);
    }

    public virtual void ReleaseData()
    {
        _list.OnSelectedOptionChangeEvent -= OnSelected;
        _level.Ended.Remove(OnLevelTyped);
        _removeButton.Clicked.Remove(OnRemove);
    }

    /// <param name="id">Its place in the list.</param>
    public void SetId(int id)
    {
        _id = id;
        _label.Text = string.Format(CultureInfo.InvariantCulture, _labelFormat, id + 1);
    }

    public void SetValue(int selection, int level)
    {
        _list.SelectedIndex = selection;
        SetLevel(level);
    }

    public virtual void SetMaxLevel(int maxValue) => _maxLevel = maxValue;

    protected void SetLevel(int level)
    {
        Level = level;
        _level.SetQuietly(level.ToString(CultureInfo.InvariantCulture));
    }

    protected void TellOfChange() => _onValueChanged?.Invoke(_id);

    /// <summary>What is no number counts as 1.</summary>
    protected static int Parse(string text, int most) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? Math.Clamp(number, 1, Math.Max(1, most)) : 1;

    void OnSelected(int selected, int before) => TellOfChange();

    void OnLevelTyped(string text)
    {
        SetLevel(Parse(text, _maxLevel));
        TellOfChange();
    }

    void OnRemove() => _onRemoved?.Invoke(_id);
}
