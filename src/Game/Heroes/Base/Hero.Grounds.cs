namespace Brimquaver.Heroes;

// Ground and wall contacts, and dropping through one-way platforms.
public abstract partial class Hero : ISmartGroundReact
{
    /// <summary>Minimum horizontal component of a wall's normal.</summary>
    const float _kWallNormal = 0.9f;

    /// <summary>Minimum vertical component of a ground's normal.</summary>
    const float _kGroundNormal = 0.8f;

    /// <summary>Steps without a reported contact before the current ground is cleared.</summary>
    const int _kGroundSteps = 3;

    int _currentGroundFramesLeft;

    public LevelGround? CurrentGround { get; private set; }

    /// <summary>True while the player holds "down".</summary>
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
