using System.Collections.Generic;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;

namespace Vantro.Client.UI;

/// <summary>What each level of a module gives, in one text. It ends where the levels of a newer generation begin.</summary>
public partial class MultiLevelStatWidget : Widget<List<BuffUpgradeData>>, ICompareHandler<IStatData[]>
{
    public const string HIGHLIGHT_START = "<mark=#8EDBFD88>";
    public const string HIGHLIGHT_END = "</mark>";

    /// <summary>Within the highlight, which would look like chosen text: <see cref="_here"/> is seen instead.</summary>
    const string UnseenStart = "<mark=#00000000>";
    const string UnseenEnd = "</mark>";

    /// <summary>Units around the lines of the player's level.</summary>
    const float Rim = 6;

    [Stored] StatLocaleSettingDatabase _statsLocaleSettingDatabase = null!;
    [Stored] Label _text = null!;

    /// <summary>Has the numbers in a column of their own. It lies over the text and has the same lines, so that each number stands beside its name.</summary>
    [Stored(Optional = true)] Label? _numbers;

    /// <summary>Lies on all lines of the player's level, from edge to edge.</summary>
    [Stored] SceneObject _here = null!;

    /// <summary>Stands where levels of a newer generation would follow.</summary>
    [Stored(Optional = true)] SceneObject? _buffGate;
    [Stored] int _cacheCapacity = 5;
    [Stored] ModuleConstructionLocaleSettings _localeSettings = null!;

    /// <summary>The name of a buff.</summary>
    [Stored] LocaleTextContext _buffLocaleContext = new();
    [Stored] NumberPresentationLocaleSettings _numberSettings = null!;
    [Stored] bool _shouldUseHighlight;

    /// <summary>Gets the names of the modules that a level makes possible.</summary>
    [Stored] LocaleTextContext _opens = new("module_level_opens", "starbase_modules");

    /// <summary>What the text scrolls in. Whenever that opens, it begins at the player's level.</summary>
    [Stored(Optional = true)] ScrollView? _list;

    readonly StringBuilder _fullStringBuilder = new(4096);
    readonly StringBuilder _lineBuilder = new(512);
    readonly StringBuilder _numbersBuilder = new(4096);
    Dictionary<long, (string Text, string Numbers, bool HasGate)>? _cachedStatValues;
    bool _hasOpened;
    float _tallest;
    int _markedText = -1;

    public IStatData[]? ComparedContext => null;

    public void UseHighlightOnCurrentLevel() => _shouldUseHighlight = true;

    public void Compare(IStatData[]? data)
    {
    }

    public void Compare(IStatData[]? data, int level)
    {
    }

    public void ReleaseComparedData()
    {
        _text.Text = "";
        if (_numbers != null)
            _numbers.Text = "";
    }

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
        {
            _hasOpened = false;
            UiLayout.Settle();
            BeginAtLevel();
        }

        if (_markedText != _text.Layout.Version)
            MarkLevel();
    }

    void BeginAtLevel()
    {
        if (_list == null)
            return;

        FitList(_list);
        var hidden = _list.Content!.Size.Y - _list.Viewport.Size.Y;
        var above = _text.Layout.Bars.Length > 0 ? -_text.Layout.Bars[0].Area.Top : 0;
        _list.VerticalPosition = hidden > 0 ? 1 - System.Math.Clamp(above / hidden, 0, 1) : 1;
    }

    void MarkLevel()
    {
        var layout = _text.Layout;
        _markedText = layout.Version;
        _here.SetActive(layout.Bars.Length > 0);
        if (layout.Bars.Length == 0)
            return;

        // An empty line ends it.
        var (top, bottom) = (layout.Bars[0].Area.Top, layout.Bars[0].Area.Bottom);
        foreach (var line in layout.Lines)
            if (line.Area.Top <= top + 1)
            {
                if (line.End - line.Start <= 1)
                    break;
                bottom = line.Area.Bottom;
            }

        var place = (RectTransform)_here.Transform;
        place.AnchoredPosition = place.AnchoredPosition with { Y = top + Rim };
        place.SizeDelta = place.SizeDelta with { Y = top - bottom + 2 * Rim };
    }

    /// <summary>Few levels need less room than the list has.</summary>
    void FitList(ScrollView list)
    {
        if (list.GetComponent<LayoutElement>() is not { } room)
            return;
        _tallest = System.Math.Max(_tallest, room.PreferredHeight);
        room.PreferredHeight = System.Math.Min(_tallest, list.Content!.Size.Y + list.UiTransform!.Size.Y - list.Viewport.Size.Y);
        UiLayout.Settle();
    }

    protected override void OnDidBindContext()
    {
        if (m_context.Count == 0)
            return;

        ShowGate(false);
        _fullStringBuilder.Clear();
        _numbersBuilder.Clear();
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
        _cachedStatValues ??= new Dictionary<long, (string, string, bool)>(_cacheCapacity);
        if (!_cachedStatValues.TryGetValue(module.Id, out var block))
            _cachedStatValues[module.Id] = block = Write(module, maxLevel);

        ShowGate(block.HasGate);
        _text.Text = block.Text;
        if (_numbers != null)
            _numbers.Text = block.Numbers;
    }

    (string Text, string Numbers, bool HasGate) Write(ModuleData module, int maxLevel)
    {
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

            var lineLevel = (int)module.GetStat(StatType.Level, level).CurrentValue;
            if (_buffGate != null && System.Math.Max(module.CurrentLevelGeneration, 0) < module.GetLevelGeneration(lineLevel))
                return (_fullStringBuilder.ToString(), _numbersBuilder.ToString(), true);

            var isCurrent = lineLevel == module.CurrentLevel && _shouldUseHighlight;
            var line = $"<size=22><color={(isCurrent ? "#FFC46B" : "#EDF2FA")}><b>{LocaleUtilities.Localize(name, false, false)} {lineLevel}</b></color></size>";
            Append(isCurrent ? HIGHLIGHT_START + UnseenStart + line + UnseenEnd + HIGHLIGHT_END : line);
            WritePrice(module, lineLevel);
            foreach (var upgrade in m_context)
                WriteBuff(upgrade, level);
            WriteOpened(module, lineLevel);
            _fullStringBuilder.Append("\n\n");
            _numbersBuilder.Append("\n\n");
        }

        return (_fullStringBuilder.ToString().TrimEnd('\n'), _numbersBuilder.ToString().TrimEnd('\n'), false);
    }

    /// <summary>The numbers have the same words, unseen, so that both texts break alike.</summary>
    void Append(string words)
    {
        _fullStringBuilder.Append(words);
        if (_numbers != null)
            _numbersBuilder.Append("<color=#00000000>").Append(Colours().Replace(words, "")).Append("</color>");
    }

    /// <summary>How long it takes and what it costs, for the levels still to come.</summary>
    void WritePrice(ModuleData module, int level)
    {
        if (level <= module.CurrentLevel || module.ConfigData.Levels.ElementAtOrDefault(level - 1) is not { } data)
            return;

        List<MutableResourceData>? costs = null;
        var time = OrvexApp.Service<StarbaseService>().Price(module, data, ref costs);
        var prices = costs!.Select(LocaleUtilities.Amount);
        Append($"\n<color=#7FD4F5>{string.Join("  ·  ", prices.Prepend(LocaleUtilities.LocalizeTimeBriefly(time * 1000L)))}</color>");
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
            Append($"\n<color=#6FDDA8>{LocaleUtilities.Localize(new LocaleTextContext(_opens) { TextParameters = [LocaleUtilities.List(opened)] }, false, false)}</color>");
    }

    void WriteBuff(BuffUpgradeData upgrade, int level)
    {
        var value = upgrade.MilitaryMightUpgradeData?.GetMilitaryMightAtLevel(level - 1) ?? upgrade.BuffData.GetValueAtRank(level);
        if (value <= 0)
            return;

        _buffLocaleContext.IdentifierParameters = [upgrade.BuffData.LocaId];
        var name = LocaleUtilities.Localize(_buffLocaleContext, false, false);
        if (string.IsNullOrEmpty(name))
            name = string.Format(_buffLocaleContext.Identifier, upgrade.BuffData.LocaId);

        _lineBuilder.Clear().Append("<color=#EDF2FA><b>").Append(NumberOf(upgrade.BuffData, value)).Append("</b></color>");
        _fullStringBuilder.Append('\n').Append(name);
        if (_numbers != null)
            _numbersBuilder.Append('\n').Append(_lineBuilder);
        else
            _fullStringBuilder.Append("  ").Append(_lineBuilder);
    }

    string NumberOf(IBuffData effect, double value)
    {
        var number = _numberSettings.ForEffect(effect);
        number.TextParameters = [value];
        return LocaleUtilities.Localize(number, false, false);
    }

    [GeneratedRegex("</?(color|mark)[^>]*>")]
    private static partial Regex Colours();

    void Forget()
    {
        _fullStringBuilder.Clear();
        _numbersBuilder.Clear();
        _lineBuilder.Clear();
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
