namespace ContentBuilder.Levels;

/// <summary>Simulates the hero's jumps to find out which platforms are reachable. Assumes one air jump, no boosts and no help from enemies.</summary>
sealed class JumpSimulator(IReadOnlyList<Ground> grounds, float bottom)
{
    public const float Step = 0.025f;
    public const float Speed = 5;
    public const float JumpSpeed = 1.2f * 0.8944272f * 14.45f;
    public const float AirJumpSpeed = 15.5f;
    public const float ThrowSpeed = 29 * 0.8944272f;
    public const float Gravity = 30.4f;
    public const float SlowestFall = -8.8f;
    public const float RisesTooFast = 10.5f;

    const float HalfWidth = 0.5f;
    const float Height = 2.1f;

    // Minimum overlap with a ledge, so that no jump has to be pixel-perfect.
    const float Foothold = 0.15f;

    static readonly float[] _moments = [0.2f, 0.35f, 0.5f, 0.65f, 0.8f, 1, 1.25f, 1.5f];
    static readonly int[] _directions = [-1, 0, 1];

    /// <summary>Returns the ids of the platforms reachable from <paramref name="ground"/> with a plain jump and with an air jump.</summary>
    public (HashSet<int> Jump, HashSet<int> AirJump) From(Ground ground)
    {
        HashSet<int> jump = new();
        HashSet<int> air = new();
        int count = Math.Max(2, (int)(ground.Width / 0.8f));
        for (int i = 0; i <= count; i++)
        {
            float x = ground.Left + 0.1f + (ground.Width - 0.2f) * i / count;
            Try(x, ground.Top, JumpSpeed, 2, null, jump, air);

            // Also try walking off an edge and dropping through a one-way platform.
            Try(x, ground.Top, 0, 0, i == 0 || i == count ? null : ground, jump, air);
        }
        return (jump, air);
    }

    /// <summary>True if the hero can land after falling out of the level at <paramref name="x"/> and being thrown back up.</summary>
    public bool Returns(float x)
    {
        HashSet<int> jump = new();
        HashSet<int> air = new();
        Try(x, bottom - Height / 2, ThrowSpeed, 0, null, jump, air);
        return jump.Count + air.Count > 0;
    }

    /// <summary>True if the hero can land from this position without jumping.</summary>
    public bool Lands(float x, float y)
    {
        HashSet<int> jump = new();
        Try(x, y, 0, 0, null, jump, []);
        return jump.Count > 0;
    }

    void Try(float x, float y, float speed, int free, Ground? through, HashSet<int> jump, HashSet<int> air)
    {
        if (speed == 0 && through is { IsSolid: true })
        {
            return;
        }
        foreach (int first in _directions)
        {
            foreach (int second in _directions)
            {
                foreach (float moment in _moments)
                {
                    Add(jump, Fly(x, y, speed, free, through, first, second, moment, false));
                    Add(air, Fly(x, y, speed, free, through, first, second, moment, true));
                }
            }
        }
    }

    static void Add(HashSet<int> found, Ground? ground)
    {
        if (ground != null)
        {
            found.Add(ground.Id);
        }
    }

    /// <summary>
    /// Simulates one flight that changes direction, and optionally air jumps, at <paramref name="moment"/>. Returns the platform landed
    /// on, or null.
    /// </summary>
    Ground? Fly(float x, float y, float speed, int free, Ground? through, int first, int second, float moment, bool isAirJump)
    {
        for (float time = 0f; time < 5; time += Step)
        {
            if (time >= moment && isAirJump && speed <= RisesTooFast)
            {
                speed = AirJumpSpeed;
                isAirJump = false;
            }
            speed = Math.Max(speed, SlowestFall);
            if (free > 0)
            {
                free--;
            }
            else
            {
                speed -= Gravity * Step;
            }
            float nextX = x + (time < moment ? first : second) * Speed * Step;
            float nextY = y + speed * Step;
            foreach (Ground ground in grounds)
            {
                if (speed <= 0 && ground != through && y >= ground.Top - 0.001f && nextY <= ground.Top && nextX >= ground.Left - HalfWidth + Foothold && nextX <= ground.Right + HalfWidth - Foothold)
                {
                    return ground;
                }
                if (!ground.IsSolid || nextY >= ground.Top - 0.001f || nextY + Height <= ground.Bottom || nextX + HalfWidth <= ground.Left || nextX - HalfWidth >= ground.Right)
                {
                    continue;
                }
                if (y + Height <= ground.Bottom + 0.001f)
                {
                    nextY = ground.Bottom - Height;
                    speed = Math.Min(speed, 0);
                }
                else
                {
                    nextX = x;
                }
            }
            (x, y) = (nextX, nextY);
            if (y + Height / 2 < bottom)
            {
                return null;
            }
        }
        return null;
    }
}
