/*
 * Switches on the first stars of a row up to a grade, which comes from the bound ship's hull or
 * from a caller of SetRating.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>A star for each grade of a ship.</summary>
public class StarRatingWidget : Widget<ShipStatsContext>
{
    [Stored] SceneObject[] _stars = [];

    /// <summary>
    /// Starts below the lowest grade, so that a first rating of 0 still passes the comparison and
    /// switches the stars off.
    /// </summary>
    int _previous = -1;

    public void SetRating(int number)
    {
        if (number == _previous)
            return;

        _previous = number;
        var shown = Math.Clamp(number, 0, _stars.Length);
        if (shown != number)
            Debug.LogError("Grade out of range for component widget!");
        for (var i = 0; i < _stars.Length; i++)
            _stars[i].SetActive(i < shown);
    }

    protected override void SetWidgetData()
    {
        if (m_context.CurrentMutableShip?.Hull is { } hull)
            SetRating(hull.Grade);
    }
}
