// Rules that say which players a message is for: «User:level >= 6 AND Device:Locale IN ["de_DE","de_AT"]». The build makes the parser of it.
grammar RuleEnginePredicate;

@header { #nullable disable
namespace Halvane.RuleEngine.Language; }

parse: expression EOF;

// The earlier binds tighter: comparators before AND and OR, which share one level.
expression
    : LPAREN expression RPAREN                                  # parenExpression
    | left = expression op = comparator right = expression      # comparatorExpression
    | left = expression op = binary right = expression          # binaryExpression
    | bool                                                      # boolExpression
    | list                                                      # listExpression
    | user_identifier                                           # userIdentifierExpression
    | device_identifier                                         # deviceIdentifierExpression
    | DECIMAL                                                   # decimalExpression
    | STRING                                                    # stringExpression
    ;

user_identifier: USER_ID IDENTIFIER;
device_identifier: DEVICE_ID IDENTIFIER;
list: LBRA LIST RBRA;
comparator: GT | GE | LT | LE | EQ | NEQ | IN;
binary: AND | OR;
bool: TRUE | FALSE | TRUE_LOWER | FALSE_LOWER;

// The longest match counts, and of equal ones the first.
USER_ID: 'User:';
DEVICE_ID: 'Device:';
AND: 'AND';
OR: 'OR';
TRUE: 'TRUE';
FALSE: 'FALSE';
TRUE_LOWER: 'true';
FALSE_LOWER: 'false';
GT: '>';
GE: '>=';
LT: '<';
LE: '<=';
EQ: '=';
NEQ: '!=';
LPAREN: '(';
RPAREN: ')';
LBRA: '[';
RBRA: ']';
IN: 'IN';
COMMA: ',';
DECIMAL: '-'? [0-9]+ ('.' [0-9]+)?;
IDENTIFIER: [A-Za-z0-9_.\-]+;

// Servers write lists of whole words, which this doesn't match. They are read from the text all the same (see RuleEnginePredicateEvalVisitor).
LIST: '"' [A-Za-z]+ '"' (',' '"' [A-Za-z_])* '"';
STRING: '"' ~["]* '"';
WS: [ \t\n\f\r]+ -> skip;
