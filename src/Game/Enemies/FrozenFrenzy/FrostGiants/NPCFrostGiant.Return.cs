namespace Brimquaver.Enemies;

// A dive can end under a floor or between rocks, where the straight way back is blocked. The giant then rises through the ground.
public partial class NPCFrostGiant
{
    /// <summary>Below its travel box, a giant that rises less than this in a second counts as trapped.</summary>
    const float _kMinRise = 0.5f;

    /// <summary>In units per second.</summary>
    const float _kReturnSpeed = 6f;

    /// <summary>The interval at which progress is checked.</summary>
    readonly UpdateBool _uHeadway = new(1f);

    Vector2 _headwayStart;
    bool _isReturning;

    void CheckHeadway()
    {
        if (!_uHeadway.Update(TimeX.fdtEnemies, includeReset: true))
        {
            return;
        }
        Vector2 pos = Center();
        bool isStuck = pos.IsNear(_headwayStart, 0.25f);
        if ((pos.Y < _travelBox.bot - _kMinRise && pos.Y < _headwayStart.Y + _kMinRise) || (isStuck && IsInGround()))
        {
            SetReturning(true);
        }
        _headwayStart = pos;
    }

    void RiseToTravelBox()
    {
        Physics!.MoveBy(new Vector2(0f, _kReturnSpeed * TimeX.fdtEnemies));
        if (Center().Y >= _travelBox.bot && !IsInGround())
        {
            SetReturning(false);
        }
    }

    void SetReturning(bool isReturning)
    {
        _isReturning = isReturning;
        Physics!.Collider.IsTrigger = isReturning;
    }

    bool IsInGround()
    {
        Box body = Physics!.Collider.Bounds;
        foreach (LevelGround ground in LevelController.I?.visibleGrounds ?? [])
        {
            if (ground.Get<Collider>() is { IsTrigger: false, Shape.IsOneWay: false } solid && solid.Bounds.Overlaps(body))
            {
                return true;
            }
        }
        return false;
    }
}
