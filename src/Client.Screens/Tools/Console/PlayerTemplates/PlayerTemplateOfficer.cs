/*
 * Adds a rank to a row that already has a selection and a level. A typed rank is parsed against
 * _maxRank, stored, written back into the field and then reported as a change, so whoever listens
 * finds the new Rank.
 */
using System;
using System.Globalization;

namespace Vantro.Orvex.PlayerTemplate.UI;

/// <summary>An officer of a template, whose rank says which levels there are.</summary>
public class PlayerTemplateOfficer : PlayerTemplateGroupItem
{
    [Stored] TextField _rankInputField;
    [Stored] int _maxRank = 5;

    public int Rank { get; private set; }

    public override void ResetData(int id, Action<int> onRemoved, Action<int> onValueChanged)
    {
        base.ResetData(id, onRemoved, onValueChanged);
        SetRank(1);
        // Paired with the removal in ReleaseData, so a row that is used again does not hear each
        // edit twice.
        _rankInputField.Ended.Add(OnRankTyped);
    }

    public override void ReleaseData()
    {
        base.ReleaseData();
        _rankInputField.Ended.Remove(OnRankTyped);
    }

    public void SetValue(int selection, PlayerTemplateModel.Officer officer)
    {
        // The rank goes first, so a change reported while the level is set already finds it.
        SetRank(officer.rank);
        SetValue(selection, officer.level);
    }

    void SetRank(int rank)
    {
        Rank = rank;
        _rankInputField.SetQuietly(rank.ToString(CultureInfo.InvariantCulture));
    }

    void OnRankTyped(string text)
    {
        SetRank(Parse(text, _maxRank));
        TellOfChange();
    }
}
