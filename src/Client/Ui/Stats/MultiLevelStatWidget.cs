using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Vantro.Client.UI;

/// <summary>What each level of a module gives: a row for each level, a column for each effect. It ends where the levels of a newer generation begin.</summary>
public partial class MultiLevelStatWidget : Widget<List<BuffUpgradeData>>, ICompareHandler<IStatData[]>
{
    public const string HIGHLIGHT_START = "<mark=#8EDBFD88>";
    public const string HIGHLIGHT_END = "</mark>";

    /// <summary>Within the highlight, which would look like chosen text: <see cref="_here"/> is seen instead.</summary>
    const string UnseenStart = "<mark=#00000000>";
    const string UnseenEnd = "</mark>";

    /// <summary>Units around the lines of the player's level.</summary>
    const float Rim = 6;

    /// <summary>The line with a level's numbers, and what lies between two levels.</summary>
    const string FirstLine = "<size=20>", Gap = "<size=16>";

    [Stored] StatLocaleSettingDatabase _statsLocaleSettingDatabase;
    [Stored] Label _text;

    /// <summary>What the levels are called, above their numbers.</summary>
    [Stored] Label _levelHead;

    /// <summary>The name of each effect.</summary>
    [Stored] Label[] _heads = [];

    /// <summary>The numbers of each effect. They lie over the text and have the same lines, so that each number stands beside its level.</summary>
    [Stored] Label[] _columns = [];

    /// <summary>Lies on all lines of the player's level, from edge to edge.</summary>
    [Stored] SceneObject _here;

    /// <summary>Between the other levels.</summary>
    [Stored] RowLines _lines;

    /// <summary>Stands where levels of a newer generation would follow.</summary>
    [Stored(Optional = true)] SceneObject? _buffGate;
    [Stored] int _cacheCapacity = 5;
    [Stored] ModuleConstructionLocaleSettings _localeSettings;

    /// <summary>The name of a buff.</summary>
    [Stored] LocaleTextContext _buffLocaleContext = new();
    [Stored] NumberPresentationLocaleSettings _numberSettings;
    [Stored] bool _shouldUseHighlight;

    /// <summary>Gets the names of the modules that a level makes possible.</summary>
    [Stored] LocaleTextContext _opens = new("module_level_opens", "starbase_modules");

    /// <summary>What the text scrolls in. Whenever that opens, it begins at the player's level.</summary>
    [Stored] ScrollView _list;

    readonly StringBuilder _fullStringBuilder = new(4096);
    readonly StringBuilder _lineBuilder = new(512);
    readonly List<(float Top, float Bottom, int Lines)> _rows = [];
    Dictionary<long, Table>? _cachedStatValues;
    Table _shown = new("", [], -1, false);
    bool _hasOpened;
    float _tallest;
    int _readText = -1;

    /// <param name="Text">A row for each level, and an empty line between them.</param>
    /// <param name="Here">The row of the player's level, or -1.</param>
    sealed record Table(string Text, List<(string Name, string[] Numbers)> Columns, int Here, bool HasGate);

    public IStatData[]? ComparedContext => null;

    public void UseHighlightOnCurrentLevel() => _shouldUseHighlight = true;

    public void Compare(IStatData[]? data)
    {
    }

    public void Compare(IStatData[]? data, int level)
    {
    }

    public void ReleaseComparedData() => Show(new("", [], -1, false));

    /// <summary>An upgrade may have opened a new generation.</summary>
    public void EvaluateStatsRebuild()
    {
        var module = m_context is { Count: > 0 } ? m_context[0]?.BuffData.ModuleData : null;
        if (module == null || module.PreviousLevelGeneration >= module.CurrentLevelGeneration || _buffGate == null || !_buffGate.ActiveInHierarchy)
            return;

        Forget();
        _shouldUseHighlight = true;
        Generate();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _hasOpened = true;
    }

    /// <summary>Lines have their places only now.</summary>
    protected override void OnLateUpdate()
    {
        if (_hasOpened)
            UiLayout.Settle();
        if (_readText != _text.Layout.Version)
            FillRows();
        if (_hasOpened)
            BeginAtLevel();
        _hasOpened = false;
    }

    void FillRows()
    {
        _readText = _text.Layout.Version;
        _rows.Clear();
        var isNew = true;
        foreach (var line in _text.Layout.Lines)
        {
            var isGap = !isNew && line.End - line.Start <= 1;
            if (isNew)
                _rows.Add((-line.Area.Top, -line.Area.Bottom, 1));
            else if (!isGap)
                _rows[^1] = (_rows[^1].Top, -line.Area.Bottom, _rows[^1].Lines + 1);
            isNew = isGap;
        }

        for (var i = 0; i < _shown.Columns.Count; i++)
            FillColumn(_columns[i], _shown.Columns[i].Numbers);
        // The frame of the player's level needs none beside it.
        _lines.Place(_rows.Zip(_rows.Skip(1), static (row, next) => (row.Bottom + next.Top) / 2).Where((_, i) => i != _shown.Here && i + 1 != _shown.Here).ToArray());
        MarkLevel();
    }

    void FillColumn(Label column, string[] numbers)
    {
        _lineBuilder.Clear();
        foreach (var (row, number) in _rows.Zip(numbers))
            _lineBuilder.Append(FirstLine).Append(number).Append("\n</size>").Append('\n', row.Lines - 1).Append(Gap).Append("\n</size>");
        (column.Text, column.LineSpacing) = (_lineBuilder.ToString(), _text.LineSpacing);

        // Lines with Arabic letters, for one, are further apart than those of digits alone.
        var last = _text.Layout.Lines.Length - 1;
        if (last > 0)
            column.LineSpacing *= HeightOf(_text) / HeightOf(column);

        float HeightOf(Label label) => label.Layout.Lines[0].Baseline - label.Layout.Lines[last].Baseline;
    }

    void MarkLevel()
    {
        _here.SetActive(_shown.Here >= 0);
        if (_shown.Here < 0)
            return;

        var (top, bottom, _) = _rows[_shown.Here];
        var place = (RectTransform)_here.Transform;
        place.AnchoredPosition = place.AnchoredPosition with { Y = Rim - top };
        place.SizeDelta = place.SizeDelta with { Y = bottom - top + 2 * Rim };
    }

    /// <summary>No row is cut: the list is as high as those that fit from the player's level on, or as the last ones.</summary>
    void BeginAtLevel()
    {
        var room = _list.GetComponent<LayoutElement>()!;
        _tallest = System.Math.Max(_tallest, room.PreferredHeight);
        var all = _list.Content!.Size.Y;
        var edges = all - _rows[^1].Bottom;
        var first = _rows[System.Math.Max(0, _shown.Here)].Top;
        if (all - first <= _tallest)
            first = _rows.First(row => all - row.Top <= _tallest).Top;

        var height = _rows.Last(row => row.Top <= first || row.Bottom + edges - first <= _tallest).Bottom + edges - first;
        room.PreferredHeight = height;
        UiLayout.Settle();
        _list.VerticalPosition = all > height ? 1 - first / (all - height) : 1;
    }

    protected override void OnDidBindContext()
    {
        if (m_context.Count == 0)
            return;

        ShowGate(false);
        _fullStringBuilder.Clear();
        Generate();
    }

    protected override void OnAboutToReleaseContext() => Forget();

    void Generate()
    {
        if (m_context[0]?.BuffData.ModuleData is not { } module)
            return;

        var maxLevel = (int)(module.GetStat(StatType.MaxLevel, 0)?.CurrentValue ?? 0);
        if (maxLevel <= 0)
        {
            Debug.LogError("MultiLevelStatWidget::OnDidBindContext – Cannot bind as the max level is invalid or zero. Either the data is in a bad state or you are using this widget incorrectly.");
            return;
        }

        SceneObject.SetActive(true);
        _cachedStatValues ??= new Dictionary<long, Table>(_cacheCapacity);
        if (!_cachedStatValues.TryGetValue(module.Id, out var table))
            _cachedStatValues[module.Id] = table = Write(module, maxLevel);

        ShowGate(table.HasGate);
        Show(table);
    }

    void Show(Table table)
    {
        if (table.Columns.Count > _columns.Length)
            Debug.LogError($"MultiLevelStatWidget: {table.Columns.Count} effects are too many for the columns.");
        _shown = table;
        _text.Text = table.Text;
        _readText = -1;
        for (var i = 0; i < _columns.Length; i++)
        {
            var isUsed = i < table.Columns.Count;
            _columns[i].SceneObject.SetActive(isUsed);
            _heads[i].SceneObject.SetActive(isUsed);
            _heads[i].Text = isUsed ? table.Columns[i].Name : "";
        }
    }

    Table Write(ModuleData module, int maxLevel)
    {
        var (levels, here, hasGate) = (new List<int>(), -1, false);
        for (var level = 1; level <= maxLevel; level++)
        {
            LocaleTextContext? name = null;
            var options = _localeSettings.LevelLabelOptions;
            var setting = _statsLocaleSettingDatabase.GetLocaleSetting(StatType.Level);
            if (setting == null || !setting.TryGetNameContext(options.UseShortLabel, options.UseCapsLabel, ref name))
            {
                Debug.LogErrorFormat((int)OrvexLogGroups.Stats,
                    "Multi-level stat widget cannot print stat for level {0} because there is no level stat present in the bound data. Please check your data.", level);
                continue;
            }

            _levelHead.Text = LocaleUtilities.Localize(name, false, false);
            var lineLevel = (int)module.GetStat(StatType.Level, level).CurrentValue;
            hasGate = _buffGate != null && System.Math.Max(module.CurrentLevelGeneration, 0) < module.GetLevelGeneration(lineLevel);
            if (hasGate)
                break;

            var isCurrent = lineLevel == module.CurrentLevel && _shouldUseHighlight;
            if (isCurrent)
                here = levels.Count;
            if (levels.Count > 0)
                _fullStringBuilder.Append(Gap).Append("\n\n</size>");
            levels.Add(level);
            var line = $"{FirstLine}<color={(isCurrent ? "#FFC46B" : "#EDF2FA")}><b>{lineLevel}</b></color></size>";
            _fullStringBuilder.Append(isCurrent ? HIGHLIGHT_START + UnseenStart + line + UnseenEnd + HIGHLIGHT_END : line);
            WritePrice(module, lineLevel);
            WriteOpened(module, lineLevel);
        }

        var columns = m_context.Select(upgrade => (NameOf(upgrade.BuffData), levels.Select(level => NumberOf(upgrade, level)).ToArray()))
            .Where(static column => column.Item2.Any(static number => number != "")).ToList();
        return new(_fullStringBuilder.ToString(), columns, here, hasGate);
    }

    /// <summary>How long it takes and what it costs, for the levels still to come.</summary>
    void WritePrice(ModuleData module, int level)
    {
        if (level <= module.CurrentLevel || module.ConfigData.Levels.ElementAtOrDefault(level - 1) is not { } data)
            return;

        List<MutableResourceData>? costs = null;
        var time = OrvexApp.Service<StarbaseService>().Price(module, data, ref costs);
        var prices = costs!.Select(LocaleUtilities.Amount);
        _fullStringBuilder.Append($"\n<color=#7FD4F5>{string.Join("  ·  ", prices.Prepend(LocaleUtilities.LocalizeTimeBriefly(time * 1000L)))}</color>");
    }

    /// <summary>The modules that can be built from this level on, but for those that stand already.</summary>
    void WriteOpened(ModuleData module, int level)
    {
        var opened = (OrvexApp.Service<StarbaseService>().AllModules?.Values ?? Enumerable.Empty<ModuleData>())
            .Where(other => other.CurrentLevel == 0 && other.ConfigData.Levels.FirstOrDefault()?.Requirements.Any(need => need.Type == RequirementType.ModuleLevel
                && need.TargetId == module.ModuleID && need.Level == level) == true)
            .Select(other => _localeSettings.TryGetNameContext(false, false, out var name)
                ? LocaleUtilities.Localize(new LocaleTextContext(name) { IdentifierParameters = [other.ModuleID] }, false, false)
                : "").ToList();
        if (opened.Count > 0)
            _fullStringBuilder.Append($"\n<color=#6FDDA8>{LocaleUtilities.Localize(new LocaleTextContext(_opens) { TextParameters = [LocaleUtilities.List(opened)] }, false, false)}</color>");
    }

    string NameOf(BuffData buff)
    {
        _buffLocaleContext.IdentifierParameters = [buff.LocaId];
        var name = LocaleUtilities.Localize(_buffLocaleContext, false, false);
        return string.IsNullOrEmpty(name) ? string.Format(_buffLocaleContext.Identifier, buff.LocaId) : name;
    }

    /// <summary>Shortened as on the module's first page. Nothing where the level brings nothing.</summary>
    string NumberOf(BuffUpgradeData upgrade, int level)
    {
        var value = upgrade.MilitaryMightUpgradeData?.GetMilitaryMightAtLevel(level - 1) ?? upgrade.BuffData.GetValueAtRank(level);
        if (value <= 0)
            return "";

        var number = _numberSettings.ForEffect(upgrade.BuffData);
        number.TextParameters = [value];
        if (upgrade.BuffData.ShowPercentage)
            return LocaleUtilities.Localize(number, false, false);
        (number.AbbreviateNumbers, number.SignificantDecimals) = (true, 1);
        return Localizer.Localise(number, true, TextLocalizer.TextCase.Default);
    }

    void Forget()
    {
        _fullStringBuilder.Clear();
        _cachedStatValues?.Clear();
        _shouldUseHighlight = false;
        ShowGate(false);
    }

    void ShowGate(bool visible)
    {
        if (_buffGate != null)
            _buffGate.SetActive(visible);
    }
}
