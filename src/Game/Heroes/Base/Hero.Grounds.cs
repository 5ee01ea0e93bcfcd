namespace Brimquaver.Heroes;

/// <summary>What the hero stands on and bumps into, and how he drops through thin ground.</summary>
public abstract partial class Hero : ISmartGroundReact
{
    /// <summary>The normal of a wall points to the side by more than this.</summary>
    const float _kWallNormal = 0.9f;

    /// <summary>And that of a ground so much upward.</summary>
    const float _kGroundNormal = 0.8f;

    /// <summary>For so many steps a ground counts that nobody has reported again.</summary>
    const int _kGroundSteps = 3;

    int _currentGroundFramesLeft;

    public LevelGround? CurrentGround { get; private set; }

    /// <summary>The player holds "down".</summary>
    bool WantsDown => GPhysics?.movingDirection.Y < -0.5f;

    public virtual bool ShouldIgnoreGround(SmartGround ground) => WantsDown;

    void ProcessCollisions(List<Contact?> collisions)
    {
        LeaveGround();
        foreach (Contact? collision in collisions)
        {
            if (collision is { } contact)
            {
                Touch(contact);
            }
        }
    }

    void Touch(in Contact contact)
    {
        LevelController level = LevelController.I!;
        if (WantsDown && level.allSmartGrounds.TryGetValue(contact.Other.GameObject, out SmartGround? thinGround))
        {
            thinGround.IgnoreGround(contact.Receiver, isIgnore: true);
        }
        if (contact.Normal.X.Abs() > _kWallNormal)
        {
            GPhysics!.AddWallHit(contact.Normal, instantly: false);
        }
        else if (CurrentGround == null
            && contact.Normal.Y > _kGroundNormal
            && level.visibleGroundsMap.TryGetValue(contact.OtherObject, out LevelGround? ground))
        {
            CurrentGround = ground;
            ground.SetHasHero(true);
            _currentGroundFramesLeft = _kGroundSteps;
        }
    }

    void HoldGround()
    {
        if (_currentGroundFramesLeft > 0 && --_currentGroundFramesLeft == 0 && CurrentGround != null)
        {
            LeaveGround();
            GPhysics!.ForceNoContacts();
        }
    }

    void LeaveGround()
    {
        CurrentGround?.SetHasHero(false);
        CurrentGround = null;
    }
}
