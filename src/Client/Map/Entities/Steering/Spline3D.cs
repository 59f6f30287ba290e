/*
 * Joins points by cubic Hermite curves, whose tangents come from the neighbours of each point.
 * Changes only set dirty flags; Recalculate then rebuilds tangents, and after them the length
 * table, when a query needs them. Queries by t give each segment an equal share of 0 to 1,
 * whatever its length. Queries by distance first turn the distance into such a t through the
 * table, which gives a nearly even speed along the curve.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A smooth way through points, which can also be asked by its length. What depends on the points is worked out when it is asked for.</summary>
public class Spline3D
{
    /// <summary>
    /// Changing this list from outside sets no dirty flag, so tangents and lengths would stay as
    /// they were.
    /// </summary>
    readonly List<Vector3> points;

    /// <summary>One for each point.</summary>
    readonly List<Vector3> tangents = new();

    /// <summary>The length of the way up to some of its places, ascending.</summary>
    readonly List<DistanceToT> distanceToTList = new();
    /// <summary>
    /// Both flags start set, so points handed to the constructor are worked out at the first query.
    /// </summary>
    bool tangentsDirty = true;
    bool lenSampleDirty = true;
    bool closed;
    float curvature = 0.5f;
    int lengthSamplesPerSegment = 5;

    public Spline3D() => points = new List<Vector3>();

    /// <param name="points">Taken over, not copied.</param>
    public Spline3D(List<Vector3> points, bool isClosed, float curve, int samplesPerSegment) =>
        (this.points, closed, curvature, lengthSamplesPerSegment) = (points, isClosed, curve, samplesPerSegment);

    public int Count => points.Count;

    public bool IsClosed
    {
        get => closed;
        set
        {
            closed = value;
            MarkChanged();
        }
    }

    /// <summary>0 for straight lines, 0.5 for the usual curve.</summary>
    public float Curvature
    {
        get => curvature;
        set
        {
            curvature = value;
            MarkChanged();
        }
    }

    public int LengthSamplesPerSegment
    {
        get => lengthSamplesPerSegment;
        set
        {
            lengthSamplesPerSegment = value;
            // Tangents don't depend on the sampling and stay valid.
            lenSampleDirty = true;
        }
    }

    public float Length
    {
        get
        {
            Recalculate(true);
            return distanceToTList.Count == 0 ? 0 : distanceToTList[^1].distance;
        }
    }

    /// <summary>
    /// A closed way has one more segment, from the last point back to the first: four points make
    /// four segments, or three when open.
    /// </summary>
    int Segments => closed ? Count : Count - 1;

    public void AddPoint(Vector3 p)
    {
        points.Add(p);
        MarkChanged();
    }

    public void AddPoints(List<Vector3> list)
    {
        points.AddRange(list);
        MarkChanged();
    }

    /// <summary>Drops the first point for the new one, once there is any.</summary>
    public void AddPointScroll(Vector3 p)
    {
        if (points.Count > 0)
            points.RemoveAt(0);
        AddPoint(p);
    }

    public void SetPoint(int index, Vector3 p)
    {
        points[index] = p;
        MarkChanged();
    }

    public void RemovePoint(int index)
    {
        points.RemoveAt(index);
        MarkChanged();
    }

    /// <summary>
    /// Points before fromIndex stay. With five points and fromIndex 3, the first three are kept and
    /// the list follows them.
    /// </summary>
    public void ReplacePoints(List<Vector3> list, int fromIndex)
    {
        points.RemoveRange(fromIndex, points.Count - fromIndex);
        AddPoints(list);
    }

    public void Clear()
    {
        points.Clear();
        MarkChanged();
    }

    public Vector3 GetPoint(int index) => points[index];

    public Vector3 GetLastPoint() => points[points.Count - 1];

    /// <param name="t">0 for the first point, 1 for the end.</param>
    public Vector3 Interpolate(float t)
    {
        ToSegment(t, out var segment, out var localT);
        return Interpolate(segment, localT);
    }

    /// <summary>
    /// Blends two points and their tangents. At t = 0.5 both points weigh 0.5 and the tangents
    /// 0.125 and -0.125.
    /// </summary>
    public Vector3 Interpolate(int fromIndex, float t)
    {
        Recalculate(false);
        var next = fromIndex + 1;
        if (next >= Count)
        {
            // Asking an open way for t = 1 leads here, as ToSegment then gives the last point as
            // the segment's start.
            if (!closed)
                return points[^1];

            (fromIndex, next) = (fromIndex % Count, next % Count);
        }

        // Returns the stored point itself near both ends, free of rounding.
        if (Vectors.AreClose(t, 0))
            return points[fromIndex];
        if (Vectors.AreClose(t, 1))
            return points[next];

        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * points[fromIndex] + (-2 * t3 + 3 * t2) * points[next] +
            (t3 - 2 * t2 + t) * tangents[fromIndex] + (t3 - t2) * tangents[next];
    }

    public Vector3 Derivative(float t)
    {
        ToSegment(t, out var segment, out var localT);
        return Derivative(segment, localT);
    }

    /// <summary>
    /// The result is the change per t within the segment, so its length isn't 1.
    /// </summary>
    public Vector3 Derivative(int fromIndex, float t)
    {
        Recalculate(false);
        var next = fromIndex + 1;
        // At the end of an open way both indexes name the last point. The point terms then cancel
        // out, and with t = 0 its tangent remains as the direction.
        if (next >= Count)
            (fromIndex, next) = closed ? (fromIndex % Count, next % Count) : (fromIndex, fromIndex);

        var t2 = t * t;
        return (6 * t2 - 6 * t) * points[fromIndex] + (6 * t - 6 * t2) * points[next] +
            (3 * t2 - 4 * t + 1) * tangents[fromIndex] + (3 * t2 - 2 * t) * tangents[next];
    }

    /// <summary>
    /// With three segments, t = 0.5 becomes place 1.5, which is segment 1 and local 0.5. At t = 1
    /// the segment equals the number of segments, and the callers handle that.
    /// </summary>
    public void ToSegment(float t, out int segment, out float localT)
    {
        var place = t * Segments;
        segment = (int)place;
        localT = place - segment;
    }

    public Vector3 InterpolateDistance(float dist) => Interpolate(DistanceToLinearT(dist));

    public Vector3 DerivativeDistance(float dist) => Derivative(DistanceToLinearT(dist));

    public float DistanceToLinearT(float dist) => DistanceToLinearT(dist, out _);

    /// <param name="lastIndex">The point before that place.</param>
    public float DistanceToLinearT(float dist, out int lastIndex)
    {
        // Reading Length also brings the table up to date, so it must come before the table is
        // used.
        var length = Length;
        lastIndex = 0;
        if (distanceToTList.Count == 0)
            return 0;

        // An open way stops at its end, while a closed one starts a new round: distance 25 on a
        // length of 20 becomes 5.
        if (dist >= length)
        {
            if (!closed || length <= 0)
            {
                lastIndex = Count - 1;
                return 1;
            }

            dist %= length;
        }

        // Stands for the start at distance 0 and t 0, which the table doesn't hold. Between
        // samples (2, 0.1) and (4, 0.2), distance 3 gives t = 0.15.
        var before = default(DistanceToT);
        for (var i = 0; i < distanceToTList.Count; i++)
        {
            var sample = distanceToTList[i];
            if (sample.distance > dist)
            {
                // Whole-number division finds the segment: with five samples each, sample 7 lies
                // in segment 1.
                lastIndex = i / lengthSamplesPerSegment;
                return float.Lerp(before.t, sample.t, (dist - before.distance) / (sample.distance - before.distance));
            }

            before = sample;
        }

        lastIndex = Count - 1;
        return 1;
    }

    /// <summary>
    /// The last sample of a segment lies on the next point, so with five samples point 2 is entry
    /// 9.
    /// </summary>
    public float DistanceAtPoint(int index)
    {
        Recalculate(true);
        return index == 0 ? 0 : distanceToTList[index * lengthSamplesPerSegment - 1].distance;
    }

    public void Recalculate(bool includingLength)
    {
        if (Count < 2)
            return;

        if (tangentsDirty)
        {
            // Cleared before measuring, because MeasureLength calls Interpolate, which comes back
            // here and must find the tangents ready.
            tangentsDirty = false;
            tangents.Clear();
            for (var i = 0; i < Count; i++)
            {
                // At the ends of an open way the point itself replaces the missing neighbour. A
                // closed way takes the point from the other end.
                var previous = i > 0 ? i - 1 : closed ? Count - 1 : 0;
                var next = i + 1 < Count ? i + 1 : closed ? 0 : i;
                tangents.Add(makeTangent(points[previous], points[next]));
            }
        }

        if (includingLength && (lenSampleDirty || distanceToTList.Count == 0))
            MeasureLength();
    }

    public Vector3 makeTangent(Vector3 p1, Vector3 p2) => (p2 - p1) * curvature;

    /// <summary>
    /// Adds up straight pieces between samples, so the result falls a little short on bends. More
    /// samples bring it closer.
    /// </summary>
    void MeasureLength()
    {
        lenSampleDirty = false;
        distanceToTList.Clear();
        var samples = lengthSamplesPerSegment * Segments;
        var (total, t, step, last) = (0f, 0f, 1f / samples, points[0]);
        for (var i = 0; i < samples; i++)
        {
            t += step;
            var at = Interpolate(t);
            total += Vector3.Distance(last, at);
            distanceToTList.Add(new DistanceToT { distance = total, t = t });
            last = at;
        }
    }

    void MarkChanged() => tangentsDirty = lenSampleDirty = true;

    public struct DistanceToT
    {
        public float distance;
        public float t;
    }
}
