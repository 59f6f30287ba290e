/*
 * Runs a particle effect from birth to death and draws it into a mesh. Each update passes the
 * scaled frame time to Simulate, which works out how many particles are due, lets Emit make them,
 * then ages, moves or removes the living ones. Positions and velocities are in the object's space
 * or the world's; Make, Bounds and AddTo all go by simulatesInWorld. OnUpdate calls Rest when the
 * system is paused or has nothing left, so Play, Stop and Emit call Wake.
 */
using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Many small pictures that are born, move, change and die. Draws from its own dice, so that it disturbs nobody.</summary>
public sealed class ParticleSystem : MadeRenderer
{
    [Stored] private bool playsAtOnce = true;
    [Stored] private bool loops = true;
    [Stored] private float duration = 5;
    [Stored] private bool simulatesInWorld;
    [Stored] private bool usesUnscaledTime;
    [Stored] private int maximum = 500;
    [Stored] private float rate = 10;
    [Stored] private int burst;
    [Stored] private EmitterShape shape = EmitterShape.Cone;
    [Stored] private Vector3 shapeSize = Vector3.One;
    [Stored] private float coneAngle = 25;
    [Stored] private FloatRange lifetime = 2;
    [Stored] private FloatRange startSpeed = 1;
    [Stored] private FloatRange startSize = 0.2f;
    [Stored] private FloatRange startTurn;
    [Stored] private FloatRange turnSpeed;
    [Stored] private Gradient startColor = new(Color.White, Color.White);
    [Stored] private Vector3 force;
    [Stored] private float drag;
    [Stored] private Curve sizeOverLife = Curve.Constant(1);
    [Stored] private Gradient colorOverLife = new(Color.White, Color.White);
    /// <summary>
    /// Seconds of flight by which a picture is drawn out along its way; 0 leaves it square.
    /// </summary>
    [Stored] private float stretch;
    /// <summary>
    /// The first Count slots are alive; what lies behind them is left over and must not be read.
    /// </summary>
    private Particle[] particles = [];
    private Dice dice;
    private float time;
    /// <summary>
    /// Particles owed, with the fraction carried from call to call. At a rate of 10 and steps of
    /// 0.016 s each call adds 0.16, so the seventh reaches 1.12, makes one particle and keeps 0.12.
    /// </summary>
    private float due;

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Whether something can still be seen or will be.</summary>
    public bool IsAlive => Count > 0 || IsPlaying;

    public int Count { get; private set; }

    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, Count);

    /// <summary>New particles come while it plays; off, those that live go on.</summary>
    public bool Emits { get; set; } = true;

    /// <summary>A change takes the living particles over to the other space.</summary>
    public bool SimulatesInWorld
    {
        get => simulatesInWorld;
        set
        {
            if (simulatesInWorld != value)
            {
                // Velocities go through TransformNormal, which leaves out the translation but
                // applies rotation and scale.
                var m = value ? Transform.LocalToWorld : Transform.WorldToLocal;
                for (var i = 0; i < Count; i++)
                {
                    particles[i].Position = Vector3.Transform(particles[i].Position, m);
                    particles[i].Velocity = Vector3.TransformNormal(particles[i].Velocity, m);
                }

                simulatesInWorld = value;
            }
        }
    }

    public float Rate { get => rate; set => rate = value; }

    public bool Loops { get => loops; set => loops = value; }

    public float Duration { get => duration; set => duration = value; }

    public FloatRange Lifetime { get => lifetime; set => lifetime = value; }

    public FloatRange StartSpeed { get => startSpeed; set => startSpeed = value; }

    public FloatRange StartSize { get => startSize; set => startSize = value; }

    public Gradient StartColor { get => startColor; set => startColor = value; }

    public Vector3 ShapeSize { get => shapeSize; set => shapeSize = value; }

    /// <summary>Scales the sizes of all particles to come.</summary>
    public float StartSizeMultiplier { get; set; } = 1;

    public float SpeedMultiplier { get; set; } = 1;

    public override Matrix4x4 Space => simulatesInWorld ? Matrix4x4.Identity : Transform.LocalToWorld;

    public override Bounds Bounds
    {
        get
        {
            // Starts as a point at the object, so the box includes the object's place even without
            // particles.
            var bounds = new Bounds(simulatesInWorld ? Transform.Position : default, default);
            foreach (ref readonly var p in Particles)
            {
                bounds = bounds.Including(new Bounds(p.Position, new(p.Size)));
            }

            return simulatesInWorld ? bounds : bounds.Transformed(Transform.LocalToWorld);
        }
    }

    public void Play()
    {
        // After a pause IsPlaying is still true, so the round goes on where it was; only a stopped
        // or finished system starts anew with its burst.
        if (!IsPlaying)
        {
            (time, due) = (0, burst);
        }

        (IsPlaying, IsPaused) = (true, false);
        Wake();
    }

    public void Pause() => IsPaused = true;

    /// <summary>No new particles; those that live go on unless they are cleared too.</summary>
    public void Stop(bool clear = false)
    {
        (IsPlaying, IsPaused) = (false, false);
        // Stopping also lifts a pause, so the particles still alive need updates to age and die.
        Wake();
        if (clear)
        {
            Clear();
        }
    }

    public void Clear() => Count = 0;

    public void Emit(int count)
    {
        if (particles.Length < maximum)
        {
            Array.Resize(ref particles, maximum);
        }

        // Particles beyond the maximum are dropped. Simulate has already taken them off due, so
        // they aren't made up for later.
        for (; count > 0 && Count < maximum; count--)
        {
            particles[Count++] = Make();
        }

        Wake();
    }

    /// <summary>Goes on by this time at once.</summary>
    public void Simulate(float seconds)
    {
        if (IsPlaying)
        {
            time += seconds;
            if (Emits)
            {
                // Without looping, only the part of the step before the end counts. With a
                // duration of 5, a step of 0.3 from 4.9 to 5.2 counts as 0.1.
                due += rate * (loops || time <= duration ? seconds : Math.Max(0, duration - time + seconds));
            }

            var born = (int)due;
            due -= born;
            Emit(born);
            // A looping system carries the overshoot into the next round and owes its burst, which
            // the next call emits. Otherwise playing ends here, while the loop below keeps moving
            // those alive.
            if (time >= duration)
            {
                IsPlaying = loops;
                time -= loops ? duration : 0;
                due += loops ? burst : 0;
            }
        }

        // Exponential decay makes the drag independent of the step size: two half steps multiply
        // to the same factor as a whole one.
        var slow = MathF.Exp(-drag * seconds);
        // Runs backwards because a dead particle is replaced by the last living one. That one has
        // a higher index and was already moved in this call, so it is neither skipped nor moved
        // twice. The order of particles isn't kept.
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var p = ref particles[i];
            p.Age += seconds;
            if (p.Age >= p.Lifetime)
            {
                p = particles[--Count];
                continue;
            }

            p.Velocity = (p.Velocity + force * seconds) * slow;
            p.Position += p.Velocity * seconds;
            p.Turn += p.TurnSpeed * seconds;
        }
    }

    public override void AddTo(Mesh mesh, Camera camera)
    {
        var space = Space;
        // The mesh holds world places, so a particle simulated in the object's space must have its
        // size scaled here. Only the X scale counts.
        var scale = simulatesInWorld ? 1 : Transform.WorldScale.X;
        var (right, up, forward) = (camera.Transform.Right * scale, camera.Transform.Up * scale, camera.Transform.Forward);
        foreach (ref readonly var p in Particles)
        {
            // Stays below 1, since Simulate removes older particles, and can't divide by zero,
            // since Make gives a lifetime of at least 0.001.
            var life = p.Age / p.Lifetime;
            var half = p.Size * sizeOverLife.At(life) / 2;
            var (sin, cos) = MathF.SinCos(p.Turn);
            // Turns the camera's axes within the picture plane: at a quarter turn x points up and
            // y points left.
            var (x, y) = ((right * cos + up * sin) * half, (up * cos - right * sin) * half);
            var way = stretch > 0 ? Vector3.TransformNormal(p.Velocity, space) : default;
            // A particle flying straight along the view has no usable side, so it keeps the turned
            // square.
            if (stretch > 0 && Vector3.Cross(way, forward) is var side && side.LengthSquared() > 1e-8f)
            {
                x = Vector3.Normalize(side) * half * scale;
                // Half the stretch goes to each end: a speed of 4 and a stretch of 0.5 add 1 on
                // either side of the middle. Both axes are normalized here, so the scale must be
                // applied again.
                y = Vector3.Normalize(way) * (half * scale + way.Length() * stretch / 2);
            }

            Quads.Add(mesh, Vector3.Transform(p.Position, space), x, y, p.Color * colorOverLife.At(life));
        }
    }

    protected override void OnCreated() => dice = new(InstanceId);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (playsAtOnce)
        {
            Play();
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Stop(clear: true);
    }

    protected override void OnUpdate()
    {
        if (IsPaused || !IsAlive)
        {
            Rest();
            return;
        }

        // The multiplier scales time itself, so births, ageing and movement all speed up together.
        Simulate((usesUnscaledTime ? Clock.UnscaledDelta : Clock.Delta) * SpeedMultiplier);
    }

    private Particle Make()
    {
        var (place, way) = Birthplace();
        var p = new Particle
        {
            Position = place,
            Velocity = way * dice.In(startSpeed),
            Lifetime = Math.Max(dice.In(lifetime), 1e-3f),
            Size = dice.In(startSize) * StartSizeMultiplier,
            Turn = float.DegreesToRadians(dice.In(startTurn)),
            TurnSpeed = float.DegreesToRadians(dice.In(turnSpeed)),
            Color = startColor.At(dice.Value),
        };
        if (simulatesInWorld)
        {
            // The place gets the whole transform but the velocity only the rotation, so the
            // object's scale doesn't change speeds in the world.
            p.Position = Transform.Point(p.Position);
            p.Velocity = Vector3.Transform(p.Velocity, Transform.Rotation);
        }

        return p;
    }

    /// <summary>
    /// Gives a start and a direction in the object's own space. shapeSize holds full extents, hence
    /// the halves.
    /// </summary>
    private (Vector3 Place, Vector3 Way) Birthplace()
    {
        switch (shape)
        {
            case EmitterShape.Sphere:
                var ball = dice.InSphere();
                return (ball * shapeSize / 2, Vectors.Unit(ball));
            case EmitterShape.Cone:
                var disc = dice.InCircle();
                // The direction leans out in proportion to the distance from the axis: the middle
                // goes straight on, and a disc point at distance 1 leans by coneAngle. The cap at
                // 89 keeps clear of 90 degrees, where the tangent has no finite value.
                var slope = MathF.Tan(float.DegreesToRadians(Math.Min(coneAngle, 89)));
                return (new(disc.X * shapeSize.X / 2, disc.Y * shapeSize.Y / 2, 0), Vector3.Normalize(new(disc * slope, 1)));
            case EmitterShape.Ring:
                var (sin, cos) = MathF.SinCos(dice.Range(0, MathF.Tau));
                return (new Vector3(cos, 0, sin) * shapeSize / 2, new(cos, 0, sin));
            case EmitterShape.Box:
                return (new Vector3(dice.Range(-0.5f, 0.5f), dice.Range(-0.5f, 0.5f), dice.Range(-0.5f, 0.5f)) * shapeSize, Vector3.UnitZ);
            default:
                return (default, Vector3.UnitZ);
        }
    }
}
