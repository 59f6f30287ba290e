using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.Combat;

/// <summary>Rows and their cells. A cell without anything to say is empty, so that each row has all its columns.</summary>
public partial class BattleReportCSVUtility
{
    // A spreadsheet runs what begins with the first ones, and reads on past the end of a cell that begins with the last.
    const string StartsOfFormulas = "=+-@＝＋－＠\"";

    void TranslationsToCSV(IList<LocaleTextContext?> row)
    {
        if (row.Count == 0)
            return;
        for (var i = 0; i < row.Count; i++)
        {
            if (i > 0)
                _builder.Append('\t');
            _builder.Append(OnOneLine(Localizer.Localise(row[i], false, TextLocalizer.TextCase.Default)));
        }

        _builder.AppendLine();
    }

    void EndRow()
    {
        TranslationsToCSV(_translations);
        _translations.Clear();
    }

    void EndSection()
    {
        _translations.Clear();
        _builder.AppendLine();
    }

    void Add(LocaleTextContext? cell) => _translations.Add(cell ?? _localeSettings.EmptyValue);

    void AddEmptyValue() => Add(null);

    void AddEmptyValues(int count)
    {
        for (var i = 0; i < count; i++)
            AddEmptyValue();
    }

    /// <summary>A number, a time or a word as it is.</summary>
    LocaleTextContext CreateSingleValueTranslation<T>(T value) where T : notnull => new(_localeSettings.SingleValue)
    {
        TextParameters =
        [
            value switch
            {
                // Without the digits that the way from a shorter form has added
                double number when (float)number == number => ((float)number).ToString(CultureInfo.InvariantCulture),
                DateTime time => time.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
                IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
                _ => value
            }
        ]
    };

    void AddStatValueTranslation(IStatData? stats, StatType type) => Add(stats?.GetStat(type) is { } stat ? CreateSingleValueTranslation(stat.CurrentValue) : null);

    void AddName(LocaleTextContext template, IdRefs? what) => AddNamed(template, what?.LocaId ?? NoText);

    /// <summary>Leaves the cell empty when the id has no name.</summary>
    void AddNamed(LocaleTextContext template, long id)
    {
        var name = BattleLogLocaleSettings.With(template, id);
        Add(id != NoText && LocaleUtilities.HasTranslation(name) ? name : null);
    }

    void AddUserNameValue(UserProfile? profile)
    {
        if (profile is not { IsPlayer: true, HasHiddenInformation: false })
            Add(profile == null || profile is { IsPlayer: false, LocaId: NoText } ? null : _localeSettings.NameOf(profile));
        else
            AddPlayerText(profile.Name);
    }

    void AddAllianceProfileNameValue(AllianceProfile? alliance) => AddPlayerText(alliance?.Name);

    /// <summary>Players call themselves whatever they like.</summary>
    void AddPlayerText(string? text)
    {
        text = OnOneLine(text ?? "").Trim();
        Add(text == "" ? null : CreateSingleValueTranslation(StartsOfFormulas.Contains(text[0], StringComparison.Ordinal) ? $"'{text}" : text));
    }

    /// <summary>An attacker who kept hidden stays so in the report.</summary>
    bool IsPlayerHidden(UserProfile? profile) => profile != null && _battleTargetData is { IsPlayerInitiator: false } report
        && (report.Flags & (BattleResultFlags.HIDDEN_PLAYER | BattleResultFlags.HIDDEN_ALLIANCE)) != 0 && !report.IsUserInPlayersFleet(profile.UserId);

    static string OnOneLine(string text) => string.Create(text.Length, text, static (line, source) =>
    {
        for (var i = 0; i < line.Length; i++)
            line[i] = char.IsControl(source[i]) || source[i] is '\u2028' or '\u2029' ? ' ' : source[i];
    });
}
